import { computed, ref } from 'vue'
import { getSettings } from '@/api/system'
import { platform } from '@/shell'

/** Which of the phone's own sign-ins the mall offers, and which of them the phone has. */
export const useThirdLogin = () => {
  const isWxEnable = ref<string | number>(0)
  const isAppleEnable = ref<string | number>(0)
  const wxLoginAvailable = ref(false)
  const appleLoginAvailable = ref(false)
  const hasAppThirdLogin = computed(() => wxLoginAvailable.value || appleLoginAvailable.value)

  void getSettings('login_wx_app_is_enable', 'login_apple_is_enable').then(({ state, data }) => {
    if (state !== 200) return
    isWxEnable.value = data?.[0] || 0
    isAppleEnable.value = platform === 'ios' && data?.[1] || 0
  }).catch(() => {})

  return { isWxEnable, isAppleEnable, wxLoginAvailable, appleLoginAvailable, hasAppThirdLogin }
}
