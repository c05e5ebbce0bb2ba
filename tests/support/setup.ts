import { createPinia, setActivePinia } from 'pinia'
import { beforeEach } from 'vitest'

// The phone uses the mall's time zone, which is also that of the times in the server's texts.
process.env.TZ = 'Asia/Shanghai'

beforeEach(() => {
  localStorage.clear()
  setActivePinia(createPinia())
})
