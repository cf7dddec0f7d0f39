import type { Article } from '../../app/_core/data/records/article.ts'
import type { HubTag } from '../../app/_core/data/records/hub-tag.ts'

/** What the hub has written, ready for readers. */
export const article = (
  [id, slug, type]: [number, string, Article['type']],
  publishedAt: string,
  content: Article['content'],
  tags: HubTag[] = [],
): Article => ({ id, slug, type, status: 'PUBLISHED', publishedAt, content, tags })
