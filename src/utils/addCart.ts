/** 12345 becomes "1.23w"; up to 9999 a value stays as it is. */
export const initNum = (value: number | string) =>
  Number(value) > 9999 ? `${Math.round(Number(value) / 100) / 100}w` : value

/** Colours for the names of commenters in a live room. */
export const colorArray = ['#fb8615', '#f2f520', '#3eea02', '#41c3fd', '#0439eb', '#6d02de', '#e207a9', '#eb003b']
