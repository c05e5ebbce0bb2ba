/** A page of a list: its number, counted from 1, and its length. */
export interface PageQuery { current: number, pageSize: number }

export interface Pagination { current: number | string, pageSize: number | string, total: number | string }

export interface Paged<Row> { list: Row[], pagination: Pagination }
