import { registerPlugin } from '@capacitor/core'
import type { CapacitorBarcodeScannerOptions, CapacitorBarcodeScannerScanResult } from '@capacitor/barcode-scanner'
import { askPermissions, reportRefusal } from '../permissions'
import type { PhoneError, Scanner } from '../phone'

interface Camera { scanBarcode: (options: CapacitorBarcodeScannerOptions) => Promise<CapacitorBarcodeScannerScanResult> }
/** Registered by name, not imported: the package contains a reader for browsers that phones don't need. */
const camera = registerPlugin<Camera>('CapacitorBarcodeScanner')

/** Numeric constants of the plug-in. */
const hints = { qrCode: 0, any: 17 }
const back = 1
const upright = 1

export const scanner: Scanner = {
  async scan(kinds) {
    const { granted } = await askPermissions(['CAMERA'])
    if (!granted.length) throw { errMsg: 'scanCode:fail permission denied' } satisfies PhoneError
    await reportRefusal('camera')
    const { ScanResult } = await camera.scanBarcode({
      hint: kinds.includes('barCode') ? hints.any : hints.qrCode,
      cameraDirection: back,
      scanOrientation: upright,
      scanInstructions: ' ',
      // iOS rejects calls without this field.
      scanButton: false,
      cancelButtonAccessibilityLabel: '取消',
    })
    return ScanResult
  },
}
