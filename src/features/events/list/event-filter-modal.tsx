import { useMemo } from 'react';
import { useTranslation } from '@/i18n/use-translation';
import { Modal } from '@/ui/modal/modal';
import { useDraft } from '@/ui/widgets/use-draft';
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

/** Filters to play with until they are applied. */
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
    onClose();
  }

  return (
    <Modal
      visible={open}
      setVisible={onClose}
      size="full"
      placement="top"
      title={t('event.filter.title')}
      scrollableBody={false}
      bodyClassName="px-0"
      buttons={[
        {
          text: t('common.buttons.reset'),
          action: 'default',
          onPress: () => apply(EVENT_LIST_EMPTY_FILTERS),
        },
        {
          text: t('common.buttons.apply'),
          action: 'primary',
          disabled: lacksDates,
          onPress: () => apply(draft),
        },
      ]}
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
