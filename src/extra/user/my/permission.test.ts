import { describe, expect, it } from 'vitest'
import type { Author } from '@/api/author'
import { obstacleTo, permissionBadges } from './permission'

const author = (own: Partial<Author>) => ({ permissionState: 2, permissionStateValue: '状态', roleType: 1, liveState: 1, ...own }) as Author
const both = { remark: '广告', forbidReason: '多次违规' }

describe('what an author is told about publishing', () => {
  it.each<[string, Partial<Author>, unknown[]]>([
    ['granted', {}, []],
    ['never requested', { permissionState: 0 }, [{ title: '提示', content: '是否立即申请发布权限', confirmText: '确定' }]],
    ['refused', { permissionState: 3, remark: '头像不清' }, [{ title: '提示', content: '状态：头像不清', confirmText: '再次申请' }]],
    ['restricted without a remark', { permissionState: 4, forbidReason: '违规' }, [{ title: '您已被平台限制发布', content: '状态：违规' }]],
    ['restricted for two reasons', { permissionState: 4, ...both }, [{ title: '您已被平台限制发布', content: '禁止发布：广告,多次违规' }]],
    ['a store that may not go live', { roleType: 2, liveState: 0, forbidReason: '违规' }, [{ title: '您已被平台限制发布', content: '状态：违规' }]],
    ['in review, and not allowed to go live', { permissionState: 1, roleType: 2, liveState: 0, forbidReason: '违规' }, [{ title: '提示', content: '审核中，请耐心等待' }, { title: '提示', content: '状态：违规' }]],
  ])('%s', (_, own, badges) => expect(permissionBadges(author(own))).toEqual(badges))

  it('blocks publishing without a permission, whatever reasons are given', () => {
    const passes = (own: Partial<Author>, kind: 'video' | 'live' = 'video') => !obstacleTo(kind, author(own))
    expect(([0, 1, 2, 3, 4] as const).filter((permissionState) => passes({ permissionState, ...both }))).toEqual([2])
    expect(passes({ permissionState: 2, liveState: 0, ...both }, 'live')).toBe(false)
    expect(passes({ permissionState: 2, liveState: 0 })).toBe(true)
  })
})
