import type { Article } from '../../app/_core/data/records/article.ts'
import type { HubTag } from '../../app/_core/data/records/hub-tag.ts'

/** As the service keeps it: only to the app is the text of an article more than a text. */
export type Stored<Kind extends Article> = Omit<Kind, 'content'> & {
  content: Omit<Article['content'], 'content'> & { content: string }
}

/** What the hub has written, ready for readers. */
export const article = (
  [id, slug, type]: [number, string, Article['type']],
  publishedAt: string,
  content: Stored<Article>['content'],
  tags: HubTag[] = [],
): Stored<Article> => ({ id, slug, type, status: 'PUBLISHED', publishedAt, content, tags })
