import { getTemplateListItemId, type TemplateResource } from '@/domain/templates/template-resource';
import { usePaginatedFlatList } from '@/shell/queries/use-paginated-flat-list';
import { TEMPLATES_URL } from './template-queries';

/** One page of them is all that any screen offers, so that all share one list. */
export const TEMPLATES_OFFERED = 100;

/** The user's own templates, page by page. */
export const useTemplateList = ({ pageSize = 20 } = {}) =>
  usePaginatedFlatList<TemplateResource>({ url: TEMPLATES_URL, pageSize, getRowId: getTemplateListItemId });
