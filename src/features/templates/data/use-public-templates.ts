import { getTemplateListItemId, type TemplateResource } from '@/domain/templates/template-resource';
import { usePaginatedFlatList } from '@/shell/queries/use-paginated-flat-list';

export const usePublicTemplates = ({ pageSize = 20 } = {}) =>
  usePaginatedFlatList<TemplateResource>({
    url: '/template-categories/1',
    pageSize,
    getRowId: getTemplateListItemId,
  });
