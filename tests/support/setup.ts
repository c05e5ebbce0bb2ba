import { createPinia, setActivePinia } from 'pinia'
import { beforeEach } from 'vitest'

// The phone uses the mall's time zone. The times in the server's texts are in this time zone, too.
process.env.TZ = 'Asia/Shanghai'

beforeEach(() => {
  localStorage.clear()
  setActivePinia(createPinia())
})
