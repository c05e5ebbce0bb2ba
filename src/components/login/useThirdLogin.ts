import { computed, ref } from 'vue'
import { getSettings } from '@/api/system'
import { useAnswer } from '@/composables/useAnswer'
import { platform } from '@/shell'

/** Whether the mall offers sign-in with WeChat and Apple, and whether the phone supports them. */
export const useThirdLogin = () => {
  const { data: settings } = useAnswer(() => getSettings('login_wx_app_is_enable', 'login_apple_is_enable'), { immediate: true })
  const isWxEnable = computed(() => settings.value?.[0] || 0)
  const isAppleEnable = computed(() => platform === 'ios' && settings.value?.[1] || 0)

  const wxLoginAvailable = ref(false)
  const appleLoginAvailable = ref(false)
  const hasAppThirdLogin = computed(() => wxLoginAvailable.value || appleLoginAvailable.value)
  return { isWxEnable, isAppleEnable, wxLoginAvailable, appleLoginAvailable, hasAppThirdLogin }
}
