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

/** No answer came: no connection, or too late. */
export class TransportError extends Error {
  /** `text` is what the user reads in place of "网络异常". */
  constructor(readonly errMsg: string, readonly text?: string) {
    super(errMsg)
  }
}

const timeouts = { request: 20_000, upload: 20_000, download: 60_000, socket: 60_000 }

/** By how much the server's clock is ahead of the phone's. */
let lead = 0
/** Now by the server's clock, at most a moment late: for comparing with its own times, whatever the phone's clock says. */
export const serverTime = () => Date.now() + lead

/** The server dated its answer, to the second, between the call and now. Where that fits, nothing changes: no slow answer shakes a countdown. */
const compareClocks = (date: number, sentAt: number) => {
  const least = date - Date.now()
  if (lead < least || lead > date + 999 - sentAt) lead = least
}

const asText = (value: unknown) =>
  Array.isArray(value) ? value.join(',') : typeof value === 'object' ? JSON.stringify(value) : String(value)

/** Absent fields are left out; lists are joined by commas. */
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

/** One HTTP call. The status is not judged: whatever body came is the answer. */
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
      // Of itself a browser repeats any call, a POST too, when a connection breaks that it had used before.
      // What changes something goes without cookies, for which it keeps other connections; the mall closes them after each answer.
      credentials: isQuery ? undefined : 'omit',
    })
    const date = Date.parse(answer.headers.get('date') ?? '')
    if (date) compareClocks(date, sentAt)
    const content = responseType === 'arraybuffer' ? await answer.arrayBuffer() : parse(await answer.text())
    return { statusCode: answer.status, data: content as T }
  }
  // On a phone the app's shell sends the call itself, and takes no notice of the signal.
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
  /** What a picker gave: the address of a local file. */
  filePath: string
  name: string
  fileName?: string
  formData?: Fields
  header?: Record<string, string>
  onProgress?: (percent: number) => void
}

/** Sends one file; the answer is the server's text as it came. */
export async function uploadFile(upload: Upload): Promise<HttpAnswer<string>> {
  const file = await fetch(upload.filePath).then((answer) => answer.blob()).catch(() => undefined)
  if (!file) throw new TransportError('uploadFile:fail file not found')
  const form = new FormData()
  for (const [name, value] of Object.entries(upload.formData ?? {})) form.append(name, asText(value))
  form.append(upload.name, file, upload.fileName ?? `file.${file.type.split('/')[1]?.split('+')[0] ?? 'bin'}`)

  return new Promise((resolve, reject) => {
    const call = new XMLHttpRequest()
    call.open('POST', upload.url)
    const timer = setTimeout(() => {
      reject(new TransportError('uploadFile:fail timeout'))
      call.abort()
    }, timeouts.upload)
    call.onloadend = () => clearTimeout(timer)
    for (const [name, value] of Object.entries(upload.header ?? {})) call.setRequestHeader(name, value)
    call.upload.onprogress = ({ loaded, total }) => upload.onProgress?.(total ? Math.round(loaded / total * 100) : 0)
    call.onload = () => resolve({ statusCode: call.status, data: call.responseText })
    call.onerror = () => reject(new TransportError('uploadFile:fail'))
    call.send(form)
  })
}

export interface Download {
  url: string
  header?: Record<string, string>
  /** `total` is 0 while the size is unknown. */
  onProgress?: (received: number, total: number) => void
  /** In ms; 0 waits as long as something comes. */
  timeout?: number
}

export interface DownloadedFile { statusCode: number, tempFilePath: string }

/** Fetches a file whatever its status says: a good one has 200 and a path. */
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
