import { createPinia, setActivePinia } from 'pinia'
import { beforeEach } from 'vitest'

// Where the mall is, its texts and the phone's time agree.
process.env.TZ = 'Asia/Shanghai'

beforeEach(() => {
  localStorage.clear()
  setActivePinia(createPinia())
})
