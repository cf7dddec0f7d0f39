import type { Article } from '../../app/_core/data/records/article.ts'
import type { HubTag } from '../../app/_core/data/records/hub-tag.ts'
import type { Numbered } from './numbered.ts'

/**
 * A news article, event or page. Its content is a plain string here, so that tests can replace it. The app
 * uses the type `PageMarkup` for it.
 */
export type ArticleRecord<Kind extends Article = Article> = Numbered<
  Omit<Kind, 'content' | 'type'>
> & {
  type: NonNullable<Article['type']>
  content: Omit<NonNullable<Article['content']>, 'content'> & { content: string }
}

/** Creates a published news article, event or page. */
export const article = (
  [id, slug, type]: [number, string, ArticleRecord['type']],
  publishedAt: string,
  content: ArticleRecord['content'],
  tags: Numbered<HubTag>[] = [],
): ArticleRecord => ({ id, slug, type, status: 'PUBLISHED', publishedAt, content, tags })
