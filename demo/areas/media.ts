import type { Mall } from '../mall'
import type { Author, Live, Work } from '../records'
import { seedAuthors, seedLives, seedWorks } from '../seed/media'

declare module '../mall' {
  interface Mall {
    authors: Author[]
    /** Members and the authors that they follow, the newest first. */
    authorFollows: { memberId: number, authorId: number }[]
    works: Work[]
    /** Members' likes of works, the newest first. */
    workLikes: { memberId: number, videoId: number }[]
    lives: Live[]
  }
}

export const seed = (mall: Mall) => {
  mall.authors = seedAuthors()
  mall.authorFollows = [7, 8, 201, 202, 203, 204, 205, 206, 207, 208, 209, 210].map((authorId) => ({ memberId: 1, authorId }))
  mall.authorFollows.push(...[2, 3, 4, 8, 9].map((memberId) => ({ memberId, authorId: 7 })), ...[8, 201, 202].map((authorId) => ({ memberId: 7, authorId })))
  mall.works = seedWorks(mall)
  mall.workLikes = [1, 2, 15, 16, 17].map((videoId) => ({ memberId: 1, videoId }))
  mall.lives = seedLives(mall)
}
