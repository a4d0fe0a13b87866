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

/** What a test tells while it runs, the last line in sight. */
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
 * Long tests write thousands of lines: only those near the ones in sight are drawn. It is built from its end, which
 * can then be scrolled to before the lines above have been measured.
 */
function LogLines({ logs }: Pick<TestLogListProps, 'logs'>) {
  const latestFirst = useMemo(() => [...logs].reverse(), [logs]);
  return (
    <ListOfItsOwn>
      <FlatList
        ref={useEndInSight(logs.length)}
        inverted
        data={latestFirst}
        keyExtractor={(_, index) => String(logs.length - index)}
        renderItem={({ item }) => <LogLine entry={item} />}
        nestedScrollEnabled
        contentContainerClassName="grow justify-end p-3"
        ItemSeparatorComponent={<Box className="h-2" />}
      />
    </ListOfItsOwn>
  );
}

/**
 * The phone's list warns of every list inside a page that scrolls the same way, as it would be drawn whole there.
 * This one has its own height to scroll in. The browser's list does not ask.
 */
function ListOfItsOwn({ children }: { children: ReactNode }) {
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

/** A new line has to be laid out before it can be scrolled to. */
const LAYOUT_MS = 100;

/** Lines may follow each other faster than that: then they share a scroll. */
function useEndInSight(lineCount: number) {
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
