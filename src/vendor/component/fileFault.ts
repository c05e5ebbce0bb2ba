import { isTooLarge } from '@/utils/common'

interface File { name: string, path: string, size: number }

/** Error message for a file with a wrong extension or size. `endings` are case-sensitive; without them every type is allowed. */
export const faultOf = ({ name, path, size }: File, endings?: string[]): string | undefined => {
  const ending = /\.[^.]*$/.exec(name || path)?.[0] ?? ''
  if (endings && !endings.includes(ending)) return '文件格式不正确，请重新上传！'
  return isTooLarge({ size }) ? '文件最大限制20M，请重新上传！' : undefined
}
