import { type ComponentProps, memo, type ReactNode, useEffect, useMemo, useRef } from 'react';
import { FlatList, ScrollView } from 'react-native';
import { formatLocalDate } from '@/domain/format/local-date';
import { lookup } from '@/domain/lookup';
import { useTranslation } from '@/i18n/use-translation';
import { FeatherIcon } from '@/ui/icons/feather-icon';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';
import type { TestLogEntry } from './test-log-entry';

interface TestLogListProps {
  logs: readonly TestLogEntry[];
  maxHeight?: number;
}

type Look = { icon: ComponentProps<typeof FeatherIcon>['name']; color: string };

const plainLook: Look = { icon: 'info', color: '#9CA3AF' };
const looks: Record<string, Look> = {
  success: { icon: 'check-circle', color: '#4ADE80' },
  error: { icon: 'x-circle', color: '#F87171' },
  warning: { icon: 'alert-triangle', color: '#FBBF24' },
};

/** Scrolls to each new line. */
export function TestLogList({ logs, maxHeight = 300 }: TestLogListProps) {
  const { t } = useTranslation();
  return (
    <Box className="overflow-hidden rounded-2xl border border-outline-100 bg-background-500">
      <Box className="flex-row items-center gap-3 px-[15px] py-3">
        <FeatherIcon name="file-text" size="md" action="auxiliary" />
        <Text className="flex-1">{t('app.bleTest.realTimeLogs')}</Text>
        <Text size="md" className="text-typography-auxiliary tabular-nums">
          {logs.length}
        </Text>
      </Box>
      <Box className="bg-background-dark" style={{ height: maxHeight }}>
        {logs.length === 0 ? (
          <Text size="md" className="m-auto px-4 text-center" style={{ color: plainLook.color }}>
            {t('app.bleTest.waitingForTest')}
          </Text>
        ) : (
          <LogLines logs={logs} />
        )}
      </Box>
    </Box>
  );
}

/**
 * Long tests write thousands of lines, so only the lines near the visible ones are rendered. The list is inverted,
 * because it can then scroll to the last line without measuring the lines above.
 */
function LogLines({ logs }: Pick<TestLogListProps, 'logs'>) {
  const latestFirst = useMemo(() => [...logs].reverse(), [logs]);
  return (
    <WithoutNestingWarning>
      <FlatList
        ref={useScrollToLastLine(logs.length)}
        inverted
        data={latestFirst}
        keyExtractor={(_, index) => String(logs.length - index)}
        renderItem={({ item }) => <LogLine entry={item} />}
        nestedScrollEnabled
        contentContainerClassName="grow justify-end p-3"
        ItemSeparatorComponent={<Box className="h-2" />}
      />
    </WithoutNestingWarning>
  );
}

/**
 * React Native warns about each `FlatList` in a page that scrolls in the same direction, because such a list would
 * render all its rows. This list doesn't, since its height is limited. The browser's `ScrollView` has no `Context`.
 */
function WithoutNestingWarning({ children }: { children: ReactNode }) {
  const { Context } = ScrollView as Partial<typeof ScrollView>;
  return Context ? <Context value={null}>{children}</Context> : children;
}

const LogLine = memo(function LogLine({ entry }: { entry: TestLogEntry }) {
  const { icon, color } = lookup(looks, entry.type) ?? plainLook;
  return (
    <Box className="flex-row gap-2">
      <Text size="xs" className="tabular-nums" style={{ color: plainLook.color }}>
        {formatLocalDate(new Date(entry.timestamp), 'HH:mm:ss.SSS')}
      </Text>
      <FeatherIcon name={icon} size={14} color={color} />
      <Text size="xs" className="shrink tabular-nums" style={{ color }}>
        {entry.message}
      </Text>
    </Box>
  );
});

/** Time to lay out a new line, before the list can scroll to it. */
const LAYOUT_MS = 100;

/** Lines that are added within `LAYOUT_MS` share one scroll. */
function useScrollToLastLine(lineCount: number) {
  const list = useRef<FlatList<TestLogEntry>>(null);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => {
    if (lineCount === 0) return;
    timer.current ??= setTimeout(() => {
      timer.current = undefined;
      list.current?.scrollToOffset({ offset: 0, animated: true });
    }, LAYOUT_MS);
  }, [lineCount]);
  useEffect(() => () => clearTimeout(timer.current), []);
  return list;
}
