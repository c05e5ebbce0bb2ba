type NetworkType = 'none' | 'wifi' | 'cellular' | 'unknown'

/** Type of the network connection; "none" if the phone is offline. */
export const networkType = async (): Promise<NetworkType> => {
  const { Network } = await import('@capacitor/network')
  return (await Network.getStatus()).connectionType
}
