import { getTemplateListItemId, type TemplateResource } from '@/domain/templates/template-resource';
import { usePaginatedFlatList } from '@/shell/queries/use-paginated-flat-list';
import { TEMPLATES_URL } from './template-queries';

/** Screens only show the first page. All of them use this page size, so that they share one cached list. */
export const MAX_SHOWN_TEMPLATES = 100;

/** Returns the user's own templates. */
export const useTemplateList = ({ pageSize = 20 } = {}) =>
  usePaginatedFlatList<TemplateResource>({ url: TEMPLATES_URL, pageSize, getRowId: getTemplateListItemId });
