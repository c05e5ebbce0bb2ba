type NetworkType = 'none' | 'wifi' | 'cellular' | 'unknown'

/** "none" is offline; every other value is some connection. */
export const networkType = async (): Promise<NetworkType> => {
  const { Network } = await import('@capacitor/network')
  return (await Network.getStatus()).connectionType
}
