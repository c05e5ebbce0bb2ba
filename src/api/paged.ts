import type { Answer } from '@/utils/answer'

/** A page of a list: its number, counted from 1, and its length. */
export interface PageQuery { current: number, pageSize: number }

export interface Pagination { current: number, pageSize: number, total: number }

export interface Paged<Row> { list: Row[], pagination: Pagination }

/** Requests a page of a list. */
export type AskPage<Row> = (page: PageQuery) => Promise<Answer<Paged<Row>>>
