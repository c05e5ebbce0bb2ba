export const startPattern = 'yyyy-MM-dd hh:mm:ss'

/** Two minutes from now: what a form takes to be filled in. */
export const earliestStart = () => new Date(Date.now() + 120_000)
