import { useRef } from 'react';
import type { KeyboardAwareScrollViewRef } from 'react-native-keyboard-controller';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n/use-translation';
import { MyIcon } from '@/ui/icons/my-icon';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';
import { cn } from '@/ui/kit/tv';
import { List } from '@/ui/list/list';
import { ListItem } from '@/ui/list/list-item';
import { Header } from '@/ui/widgets/header';
import { HeaderButtonIcon } from '@/ui/widgets/header-button-icon';
import { KeyboardAwareScrollView } from '@/ui/widgets/keyboard-aware-scroll-view';
import { calculatePPI } from './calculate-ppi';
import { COMMON_DEVICES } from './common-devices';
import { getPPIRating } from './get-ppi-rating';
import { PpiForm } from './ppi-form';
import { Density, SavedDisplays } from './saved-displays';
import { describeDisplay, usePpiCalculator } from './use-ppi-calculator';

export function PPICalculatorPage() {
  const { t } = useTranslation();
  const { bottom } = useSafeAreaInsets();
  const calculator = usePpiCalculator();
  const scroller = useRef<KeyboardAwareScrollViewRef>(null);
  const showResult = () => scroller.current?.scrollTo({ y: 0, animated: true });
  return (
    <Box className="flex-1 bg-base-bg">
      <Header
        title={t('app.ppiCalculator.title')}
        right={
          calculator.hasInput && (
            <HeaderButtonIcon
              icon="delete"
              accessibilityLabel={t('app.ppiCalculator.reset')}
              onPress={calculator.clear}
            />
          )
        }
      />
      <KeyboardAwareScrollView
        ref={scroller}
        className="flex-1"
        contentContainerClassName="gap-4 px-4 pt-2"
        contentContainerStyle={{ paddingBottom: bottom + 24 }}
      >
        <PpiResult ppi={calculator.ppi} />
        <PpiForm {...calculator} />
        <SavedDisplays
          items={calculator.savedItems}
          onRemove={calculator.remove}
          onPress={(item) => {
            calculator.reuse(item);
            showResult();
          }}
        />
        <List title={t('app.ppiCalculator.commonDevices')}>
          {COMMON_DEVICES.map(({ name, width, height, diagonal }, index) => (
            <ListItem
              key={name}
              label={name}
              description={describeDisplay(width, height, diagonal)}
              icon={<MyIcon name="ipad" size="xl" />}
              arrow
              border={index < COMMON_DEVICES.length - 1}
              onPress={() => {
                calculator.fill({ width, height, size: diagonal });
                showResult();
              }}
            >
              <Density ppi={calculatePPI(width, height, diagonal)} />
            </ListItem>
          ))}
        </List>
        <Text size="sm" className="px-4 text-center text-typography-auxiliary">
          {t('app.ppiCalculator.footer')}
        </Text>
      </KeyboardAwareScrollView>
    </Box>
  );
}

function PpiResult({ ppi }: { ppi: number }) {
  const { t } = useTranslation();
  const { textKey, colorClass } = getPPIRating(ppi);
  return (
    <Box
      aria-live="polite"
      className="items-center rounded-2xl border border-outline-100 bg-background-500 px-[15px] py-5"
    >
      <Text size="sm" className="text-typography-auxiliary">
        {t('app.ppiCalculator.ppi')}
      </Text>
      <Text size="6xl" className={cn('font-bold tabular-nums', ppi === 0 && 'text-typography-disabled')}>
        {ppi || '--'}
      </Text>
      <Text className={colorClass}>{t(textKey)}</Text>
    </Box>
  );
}
