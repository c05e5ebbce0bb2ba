/** The kinds of information that buyers can be asked for. */
export const reserveTypes = ['手机号', '身份证号', '数字格式', '文本格式', '邮箱格式'].map((title, index) => ({ title, value: index + 1 }))
