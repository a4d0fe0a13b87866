import { type ComponentRef, useRef } from 'react';
import { ScrollView } from 'react-native';
import type { TextKey } from '@/i18n/resources';
import { useTranslation } from '@/i18n/use-translation';
import { FilterChip } from '@/ui/search/filter-chip';
import { FilterSection } from '@/ui/search/filter-section';
import type { MobileEventFilterOptions } from '../data/event-filter-options';
import type { MobileEventFilters } from '../data/event-filters';
import { EventDateRangeInput } from './event-date-range-input';

/** Three chips with short texts fit side by side on the narrowest phones. */
const MIN_CHIP_WIDTH = 84;

const CHOICE_TEXTS = {
  all: 'common.quantifier.all',
  critical: 'event.priority.critical',
  alarm: 'event.priority.alarm',
  notice: 'event.priority.notice',
  device: 'event.category.device',
  gateway: 'event.category.gateway',
  unread: 'event.status.unread',
  read: 'event.status.read',
  last7Days: 'event.filter.last7Days',
  last30Days: 'event.filter.last30Days',
  custom: 'event.filter.custom',
} satisfies Record<string, TextKey>;

type Choice = keyof typeof CHOICE_TEXTS;

interface EventFilterChoicesProps {
  filters: MobileEventFilters;
  options: MobileEventFilterOptions;
  onChange: (change: Partial<MobileEventFilters>) => void;
}

export function EventFilterChoices({ filters, options, onChange }: EventFilterChoicesProps) {
  const { t } = useTranslation();
  const { priorities, sources, supportsTimeRange } = options;
  const hasDates = supportsTimeRange && filters.timeRange === 'custom';
  const { scrollView, onContentSizeChange } = useScrollToDates(hasDates);
  return (
    <ScrollView
      ref={scrollView}
      className="flex-1"
      contentContainerClassName="gap-6 px-4"
      onContentSizeChange={onContentSizeChange}
    >
      <ChoiceSection
        title={t('event.fields.priority')}
        choices={priorities}
        chosen={filters.priority}
        onChoose={(priority) => onChange({ priority })}
      />
      <ChoiceSection
        title={t('event.filter.source')}
        choices={sources}
        chosen={filters.source}
        onChoose={(source) => onChange({ source })}
      />
      <ChoiceSection
        title={t('event.fields.status')}
        choices={['unread', 'read']}
        chosen={filters.status}
        onChoose={(status) => onChange({ status })}
      />
      <ChoiceSection
        title={t('event.filter.timeRange')}
        choices={supportsTimeRange ? ['last7Days', 'last30Days', 'custom'] : []}
        chosen={filters.timeRange}
        onChoose={(timeRange) => onChange({ timeRange })}
      />
      {hasDates && (
        <EventDateRangeInput
          startDate={filters.customStartDate}
          endDate={filters.customEndDate}
          onStartDateChange={(customStartDate) => onChange({ customStartDate })}
          onEndDateChange={(customEndDate) => onChange({ customEndDate })}
        />
      )}
    </ScrollView>
  );
}

/** Scrolls to the date fields when they appear at the end, which may be outside the screen on a small phone. */
function useScrollToDates(hasDates: boolean) {
  const scrollView = useRef<ComponentRef<typeof ScrollView>>(null);
  const lastHeight = useRef(Number.POSITIVE_INFINITY);
  const onContentSizeChange = (_width: number, height: number) => {
    if (hasDates && height > lastHeight.current) scrollView.current?.scrollToEnd();
    lastHeight.current = height;
  };
  return { scrollView, onContentSizeChange };
}

interface ChoiceSectionProps<Value extends Choice> {
  title: string;
  /** Without "all", which is always the first choice. */
  choices: readonly Exclude<Value, 'all'>[];
  chosen: Value | 'all';
  onChoose: (choice: Value | 'all') => void;
}

function ChoiceSection<Value extends Choice>({
  title,
  choices,
  chosen,
  onChoose,
}: ChoiceSectionProps<Value>) {
  const { t } = useTranslation();
  return (
    <FilterSection title={title}>
      {(['all', ...choices] as const).map((choice) => (
        <FilterChip
          key={choice}
          label={t(CHOICE_TEXTS[choice])}
          selected={choice === chosen}
          style={{ minWidth: MIN_CHIP_WIDTH }}
          onPress={() => onChoose(choice)}
        />
      ))}
    </FilterSection>
  );
}
