import { keepScreenOn } from './screen'

export type Fields = Record<string, unknown>

interface HttpRequest {
  url: string
  method?: string
  data?: Fields
  header?: Record<string, string | number>
  responseType?: 'json' | 'arraybuffer'
  timeout?: number
}

interface HttpAnswer<T = unknown> { statusCode: number, data: T }

/** Error for a request without a response: there was no connection, or the response took too long. */
export class TransportError extends Error {
  /** `text` replaces the default error message "网络异常". */
  constructor(readonly errMsg: string, readonly text?: string) {
    super(errMsg)
  }
}

const timeouts = { request: 20_000, upload: 20_000, download: 60_000, socket: 60_000 }
/** In bytes per ms: speed of a slow connection. Large uploads may take longer than the timeout, and phones don't report their progress. */
const slowUpload = 100
/** Size of all running uploads, which share the connection. */
let uploading = 0

/** Time in ms by which the server's clock is ahead of the phone's. */
let lead = 0
/** The current time by the server's clock, for comparison with the server's timestamps: the phone's clock may be wrong. */
export const serverTime = () => Date.now() + lead

/**
 * Corrects `lead` only if the response's `Date` header contradicts it. The header has whole seconds, so a correction after each response
 * would make countdowns jump.
 */
const compareClocks = (date: number, sentAt: number) => {
  const least = date - Date.now()
  if (lead < least || lead > date + 999 - sentAt) lead = least
}

const asText = (value: unknown) =>
  Array.isArray(value) ? value.join(',') : typeof value === 'object' ? JSON.stringify(value) : String(value)

/** Encodes form data. Absent fields are left out; lists are joined by commas. */
const formEncode = (data: Fields) => {
  const form = new URLSearchParams()
  for (const [name, value] of Object.entries(data)) {
    if (value !== undefined && value !== null) form.append(name, asText(value))
  }
  return form.toString()
}

const headerOf = (header: HttpRequest['header'], name: string) =>
  Object.entries(header ?? {}).find(([key]) => key.toLowerCase() === name)?.[1]

const parse = (text: string): unknown => {
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}

/** Sends an HTTP request. An error status doesn't reject the promise: the caller gets the status together with the body. */
export async function http<T = unknown>(request: HttpRequest): Promise<HttpAnswer<T>> {
  const { data = {}, header = {}, responseType, timeout = timeouts.request } = request
  const method = (request.method ?? 'GET').toUpperCase()
  const isQuery = method === 'GET' || method === 'HEAD'
  const query = isQuery ? formEncode(data) : ''
  const url = query ? request.url + (request.url.includes('?') ? '&' : '?') + query : request.url
  const isJson = String(headerOf(header, 'content-type') ?? '').includes('json')
  const body = isQuery ? undefined : isJson ? JSON.stringify(data) : formEncode(data)

  const abort = new AbortController()
  const send = async () => {
    const sentAt = Date.now()
    const answer = await fetch(url, {
      method,
      body,
      headers: Object.fromEntries(Object.entries(header).map(([key, value]) => [key, String(value)])),
      signal: abort.signal,
      // Browsers silently repeat a request, even a POST, when a kept-alive connection breaks. To avoid this, a POST is sent without cookies: browsers
      // use separate connections for such requests, and the server closes these after each response.
      credentials: isQuery ? undefined : 'omit',
    })
    const date = Date.parse(answer.headers.get('date') ?? '')
    if (date) compareClocks(date, sentAt)
    const content = responseType === 'arraybuffer' ? await answer.arrayBuffer() : parse(await answer.text())
    return { statusCode: answer.status, data: content as T }
  }
  // On a phone, native code sends the request and ignores the abort signal: this promise ends the wait instead.
  const tooLate = new Promise<never>((_, reject) => abort.signal.addEventListener('abort', reject))
  const timer = setTimeout(() => abort.abort(), timeout)
  try {
    return await Promise.race([send(), tooLate])
  } catch {
    throw new TransportError(abort.signal.aborted ? 'request:fail timeout' : 'request:fail')
  } finally {
    clearTimeout(timer)
  }
}

export interface Upload {
  url: string
  /** URL of a local file, as `pickFiles` returns it. */
  filePath: string
  name: string
  fileName?: string
  formData?: Fields
  header?: Record<string, string>
  onProgress?: (percent: number) => void
}

/** Uploads one file; the response is the server's unparsed text. */
export async function uploadFile(upload: Upload): Promise<HttpAnswer<string>> {
  const file = await fetch(upload.filePath).then((answer) => answer.blob()).catch(() => undefined)
  if (!file) throw new TransportError('uploadFile:fail file not found')
  const form = new FormData()
  for (const [name, value] of Object.entries(upload.formData ?? {})) form.append(name, asText(value))
  form.append(upload.name, file, upload.fileName ?? `file.${file.type.split('/')[1]?.split('+')[0] ?? 'bin'}`)

  let timer: ReturnType<typeof setTimeout>
  uploading += file.size
  keepScreenOn('upload', true)
  return new Promise<HttpAnswer<string>>((resolve, reject) => {
    const call = new XMLHttpRequest()
    call.open('POST', upload.url)
    const cancel = () => {
      reject(new TransportError('uploadFile:fail timeout'))
      call.abort()
    }
    // Computes the total time only when the usual timeout is over: further uploads may have begun by then.
    timer = setTimeout(() => void (timer = setTimeout(cancel, uploading / slowUpload - timeouts.upload)), timeouts.upload)
    for (const [name, value] of Object.entries(upload.header ?? {})) call.setRequestHeader(name, value)
    call.upload.onprogress = ({ loaded, total }) => upload.onProgress?.(total ? Math.round(loaded / total * 100) : 0)
    call.onload = () => resolve({ statusCode: call.status, data: call.responseText })
    call.onerror = () => reject(new TransportError('uploadFile:fail'))
    call.send(form)
  }).finally(() => {
    clearTimeout(timer)
    uploading -= file.size
    keepScreenOn('upload', uploading > 0)
  })
}

export interface Download {
  url: string
  header?: Record<string, string>
  /** Called with the number of received bytes. `total` is 0 while the size is unknown. */
  onProgress?: (received: number, total: number) => void
  /** Timeout in ms; 0 means none. */
  timeout?: number
}

export interface DownloadedFile { statusCode: number, tempFilePath: string }

/** Downloads a file. An error status doesn't reject the promise: the file is only valid if the status is 200. */
export const downloadFile = ({ url, header, onProgress, timeout = timeouts.download }: Download): Promise<DownloadedFile> =>
  new Promise((resolve, reject) => {
    const call = new XMLHttpRequest()
    call.open('GET', url)
    call.responseType = 'blob'
    call.timeout = timeout
    for (const [name, value] of Object.entries(header ?? {})) call.setRequestHeader(name, value)
    call.onprogress = ({ loaded, total }) => onProgress?.(loaded, total)
    call.onload = () => resolve({ statusCode: call.status, tempFilePath: URL.createObjectURL(call.response as Blob) })
    call.onerror = () => reject(new TransportError('downloadFile:fail'))
    call.ontimeout = () => reject(new TransportError('downloadFile:fail timeout'))
    call.send()
  })
