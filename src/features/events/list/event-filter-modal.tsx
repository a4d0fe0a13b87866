import { useMemo } from 'react';
import { useTranslation } from '@/i18n/use-translation';
import { FilterModal } from '@/ui/search/filter-modal';
import { useDraft } from '@/ui/search/use-draft';
import type { MobileEventFilterOptions } from '../data/event-filter-options';
import {
  cloneMobileEventFilters,
  EVENT_LIST_EMPTY_FILTERS,
  isValidCustomEventDateRange,
  type MobileEventFilters,
} from '../data/event-filters';
import { EventFilterChoices } from './event-filter-choices';

interface EventFilterModalProps {
  open: boolean;
  appliedFilters: MobileEventFilters;
  options: MobileEventFilterOptions;
  onClose: () => void;
  onApply: (filters: MobileEventFilters) => void;
}

/** Edits a copy of the filters; the list changes on Apply. */
export function EventFilterModal({ open, appliedFilters, options, onClose, onApply }: EventFilterModalProps) {
  const { t } = useTranslation();
  const original = useMemo(
    () => (open ? cloneMobileEventFilters(appliedFilters) : undefined),
    [open, appliedFilters],
  );
  const [draft, setDraft] = useDraft(original, EVENT_LIST_EMPTY_FILTERS);
  const lacksDates =
    draft.timeRange === 'custom' && !isValidCustomEventDateRange(draft.customStartDate, draft.customEndDate);

  function apply(filters: MobileEventFilters) {
    setDraft(filters);
    onApply(cloneMobileEventFilters(filters));
  }

  return (
    <FilterModal
      open={open}
      title={t('event.filter.title')}
      scrollableBody={false}
      bodyClassName="px-0"
      canApply={!lacksDates}
      onClose={onClose}
      onReset={() => apply(EVENT_LIST_EMPTY_FILTERS)}
      onApply={() => apply(draft)}
      body={
        <EventFilterChoices
          filters={draft}
          options={options}
          onChange={(change) => setDraft({ ...draft, ...change })}
        />
      }
    />
  );
}
