/** Actions of the tools that don't set a format. */
export type ToolAction = 'removeFormat' | 'insertDate' | 'undo' | 'redo' | 'insertDivider' | 'insertImage' | 'clear'
export type FormatValue = string | number | boolean

/** `icon` is an SVG path, 24 by 24 units in size. A tool with `isRange` is highlighted for any value of its format. */
export type Tool = { label: string, icon: string } & ({ format: [name: string, value: FormatValue], isRange?: true, action?: undefined } | { action: ToolAction, format?: undefined, isRange?: undefined })

/**
 * Sizes are in pt, because buyers' pages scale px down: other descriptions are written for a screen 750 px wide.
 * Colours are written as browsers return them, because the editor compares them with the colour at the cursor.
 */
export const tools: Tool[] = [
  { label: '加粗', format: ['bold', true], icon: 'M7 5h6a3.5 3.5 0 0 1 0 7H7zm6 7h1a3.5 3.5 0 0 1 0 7H7v-7' },
  { label: '斜体', format: ['italic', true], icon: 'M11 5h6M7 19h6m1-14l-4 14' },
  { label: '下划线', format: ['underline', true], icon: 'M7 5v5a5 5 0 0 0 10 0V5M5 19h14' },
  { label: '删除线', format: ['strike', true], icon: 'M5 12h14m-3-5.5A4 2 0 0 0 12 5h-1a3.5 3.5 0 0 0 0 7h2a3.5 3.5 0 0 1 0 7h-1.5a4 2 0 0 1-4-1.5' },
  { label: '左对齐', format: ['align', 'left'], icon: 'M4 6h16M4 12h10M4 18h14' },
  { label: '居中', format: ['align', 'center'], icon: 'M4 6h16M8 12h8M6 18h12' },
  { label: '右对齐', format: ['align', 'right'], icon: 'M4 6h16m-10 6h10M6 18h14' },
  { label: '两端对齐', format: ['align', 'justify'], icon: 'M4 6h16M4 12h16M4 18h12' },
  { label: '行高', format: ['lineHeight', '2'], isRange: true, icon: 'M3 8l3-3l3 3m-6 8l3 3l3-3M6 5v14m7-13h7m-7 6h7m-7 6h7' },
  { label: '字间距', format: ['letterSpacing', '2em'], isRange: true, icon: 'M5 12V6.5a2.5 2.5 0 0 1 5 0V12m0-4H5m8-4l3 8l3-8M5 18h14m-2 2l2-2l-2-2M7 16l-2 2l2 2' },
  { label: '段前距', format: ['marginTop', '15pt'], isRange: true, icon: 'M4 18v-4a1 1 0 0 1 1-1h14a1 1 0 0 1 1 1v4a1 1 0 0 1-1 1H5a1 1 0 0 1-1-1m8-9V5m-2 2h4' },
  { label: '段后距', format: ['marginBottom', '15pt'], isRange: true, icon: 'M20 6v4a1 1 0 0 1-1 1H5a1 1 0 0 1-1-1V6a1 1 0 0 1 1-1h14a1 1 0 0 1 1 1m-8 9v4m2-2h-4' },
  { label: '清除格式', action: 'removeFormat', icon: 'M17 15l4 4m0-4l-4 4M7 6V5h11v1M7 19h4m2-14L9 19' },
  { label: '字号', format: ['fontSize', '18pt'], icon: 'M3 7V5h13v2m-6-2v14m2 0H8m7-6v-1h6v1m-3-1v7m-1 0h2' },
  { label: '文字颜色', format: ['color', 'rgb(0, 0, 255)'], icon: 'M9 15V8a3 3 0 0 1 6 0v7m-6-4h6M5 19h14' },
  { label: '背景颜色', format: ['backgroundColor', 'rgb(0, 255, 0)'], icon: 'M3 19h4L17.5 8.5a2.828 2.828 0 1 0-4-4L3 15zm9.5-13.5l4 4m-12 4l4 4M21 15v4h-8l4-4z' },
  { label: '插入日期', action: 'insertDate', icon: 'M4 7a2 2 0 0 1 2-2h12a2 2 0 0 1 2 2v12a2 2 0 0 1-2 2H6a2 2 0 0 1-2-2zm12-4v4M8 3v4m-4 4h16' },
  { label: '待办列表', format: ['list', 'unchecked'], icon: 'M3.5 5.5L5 7l2.5-2.5m-4 7L5 13l2.5-2.5m-4 7L5 19l2.5-2.5M11 6h9m-9 6h9m-9 6h9' },
  { label: '有序列表', format: ['list', 'ordered'], icon: 'M11 6h9m-9 6h9m-8 6h8M4 16a2 2 0 1 1 4 0c0 .591-.5 1-1 1.5L4 20h4M6 10V4L4 6' },
  { label: '无序列表', format: ['list', 'bullet'], icon: 'M9 6h11M9 12h11M9 18h11M5 6v.01M5 12v.01M5 18v.01' },
  { label: '撤销', action: 'undo', icon: 'M9 14l-4-4l4-4M5 10h11a4 4 0 1 1 0 8h-1' },
  { label: '重做', action: 'redo', icon: 'M15 14l4-4l-4-4M19 10H8a4 4 0 1 0 0 8h1' },
  { label: '减少缩进', format: ['indent', '-1'], icon: 'M20 6h-7m7 6h-9m9 6h-7M8 8l-4 4l4 4' },
  { label: '增加缩进', format: ['indent', '+1'], icon: 'M20 6H9m11 6h-7m7 6H9M4 8l4 4l-4 4' },
  { label: '分割线', action: 'insertDivider', icon: 'M3 12v.01M7 12h10m4 0v.01' },
  { label: '图片', action: 'insertImage', icon: 'M15 8h.01M3 6a3 3 0 0 1 3-3h12a3 3 0 0 1 3 3v12a3 3 0 0 1-3 3H6a3 3 0 0 1-3-3zM3 16l5-5c.928-.893 2.072-.893 3 0l5 5M14 14l1-1c.928-.893 2.072-.893 3 0l3 3' },
  { label: '标题', format: ['header', 1], icon: 'M19 18v-8l-2 2M4 6v12m8-12v12m-1 0h2M3 18h2m-1-6h8M3 6h2m6 0h2' },
  { label: '下标', format: ['script', 'sub'], icon: 'M5 7l8 10m-8 0l8-10m8 13h-4l3.5-4a1.73 1.73 0 0 0-3.5-2' },
  { label: '上标', format: ['script', 'super'], icon: 'M5 7l8 10m-8 0l8-10m8 4h-4l3.5-4A1.73 1.73 0 0 0 17 5' },
  { label: '清空', action: 'clear', icon: 'M19 20H8.5l-4.21-4.3a1 1 0 0 1 0-1.41l10-10a1 1 0 0 1 1.41 0l5 5a1 1 0 0 1 0 1.41L11.5 20m6.5-6.7L11.7 7' },
  { label: '从右到左', format: ['direction', 'rtl'], icon: 'M16 4H9.5a3.5 3.5 0 0 0 0 7h.5m4 4V4m-4 11V4M5 19h14M7 21l-2-2l2-2' },
]
