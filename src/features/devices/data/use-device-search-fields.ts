import { useMemo } from 'react';
import { getDeviceStatusTextKey, isDeviceDisplayStatus } from '@/domain/device/device-display-status';
import { DEVICE_ENDPOINTS } from '@/domain/endpoints/device-endpoints';
import {
  getSearchEnumOptions,
  type SearchEnumOption,
  type SearchFieldDefinition,
} from '@/domain/search/search-fields';
import { useTranslation } from '@/i18n/use-translation';
import { deviceQueryKeys } from '@/shell/queries/device-query-keys';
import { useSearchFields } from '@/shell/queries/use-search-fields';
import { ALL_STATUSES } from './device-list-filters';

const NO_FIELDS: readonly SearchFieldDefinition[] = [];

export function useDeviceSearchFields() {
  const { t } = useTranslation();
  const {
    data: fields = NO_FIELDS,
    isLoading,
    isError,
    isSuccess,
    refetch,
  } = useSearchFields({
    url: DEVICE_ENDPOINTS.searchFields,
    queryKey: deviceQueryKeys.searchFields(),
    meta: { skipGlobalErrorHandlerWhenDataExists: true },
  });

  const statusOptions = useMemo<SearchEnumOption[]>(
    () => [
      { label: t('common.quantifier.all'), value: ALL_STATUSES },
      ...getSearchEnumOptions(fields, 'status').map(({ label, value }) => ({
        label: isDeviceDisplayStatus(value) ? t(getDeviceStatusTextKey(value)) : label,
        value,
      })),
    ],
    [fields, t],
  );
  const modelOptions = useMemo(() => getSearchEnumOptions(fields, 'model'), [fields]);

  return { statusOptions, modelOptions, isLoading, isError, isSuccess, refetch };
}
