import type { IncomingMessage } from 'node:http'
import type { UploadedFile } from './answer'

const asText = (value: unknown): string =>
  Array.isArray(value) && value.every((item) => typeof item !== 'object')
    ? value.join(',')
    : typeof value === 'object' ? JSON.stringify(value) : String(value)

const textsOf = (fields: Iterable<[string, unknown]>) => {
  const data: Record<string, string> = {}
  for (const [name, value] of fields) {
    if (value !== undefined && value !== null) data[name] = asText(value)
  }
  return data
}

const readAll = async (request: IncomingMessage) => {
  const chunks: Buffer[] = []
  for await (const chunk of request) chunks.push(chunk as Buffer)
  return Buffer.concat(chunks)
}

export interface Body { data: Record<string, string>, json: unknown, files: UploadedFile[] }

/** Reads a request body: a form, JSON, or a form with files. */
export const readBody = async (request: IncomingMessage): Promise<Body> => {
  const type = request.headers['content-type'] ?? ''
  const content = await readAll(request)
  const json: unknown = content.length && type.includes('json') ? JSON.parse(content.toString()) : undefined
  if (json) return { data: textsOf(Object.entries(json)), json, files: [] }
  if (!type.includes('multipart')) return { data: textsOf(new URLSearchParams(content.toString())), json, files: [] }

  const parts = [...await new Response(content, { headers: { 'content-type': type } }).formData()]
  const files = parts.flatMap(([field, part]) => typeof part === 'string' ? [] : [{ field, part }])
  return {
    data: textsOf(parts.filter(([, part]) => typeof part === 'string')),
    json,
    files: await Promise.all(files.map(async ({ field, part }) =>
      ({ field, name: part.name, type: part.type, content: Buffer.from(await part.arrayBuffer()) }))),
  }
}
