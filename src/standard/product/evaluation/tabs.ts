/** Kinds of reviews. `type` is sent to the server; `count` names the field with their number. */
export const tabs = [
  { text: '全部', type: '', count: 'commentsCount' },
  { text: '有图', type: 'hasPic', count: 'hasPicCount' },
  { text: '好评', type: 'high', count: 'highCount' },
  { text: '中评', type: 'middle', count: 'middleCount' },
  { text: '差评', type: 'low', count: 'lowCount' },
] as const
