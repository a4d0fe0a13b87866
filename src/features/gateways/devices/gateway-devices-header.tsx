import { useRouter } from 'expo-router';
import { useTranslation } from '@/i18n/use-translation';
import { Box } from '@/ui/kit/box';
import { FilterButton } from '@/ui/search/filter-button';
import { BackButton, Header } from '@/ui/widgets/header';
import { HeaderButtonIcon } from '@/ui/widgets/header-button-icon';

interface GatewayDevicesHeaderProps {
  isFilterActive: boolean;
  areOptionsLoading: boolean;
  onFilter: () => void;
  /** Undefined when devices can't be bound. There is no add button then. */
  onBind?: () => void;
}

export function GatewayDevicesHeader(props: GatewayDevicesHeaderProps) {
  const { isFilterActive, areOptionsLoading, onFilter, onBind } = props;
  const { t } = useTranslation();
  const router = useRouter();
  const goBack = () => (router.canGoBack() ? router.back() : router.replace('/gateway'));
  return (
    <Header
      title={t('gateway.detail.devicesTitle')}
      maxLettersInLargeFont={6}
      left={
        <Box className="flex-row gap-2">
          <BackButton onBack={goBack} />
          <Box className="size-10" />
        </Box>
      }
      right={
        <Box className="flex-row gap-2">
          <FilterButton
            isActive={isFilterActive}
            accessibilityLabel={t('gateway.detail.filterDevices')}
            aria-busy={areOptionsLoading}
            disabled={areOptionsLoading}
            onPress={onFilter}
          />
          {onBind ? (
            <HeaderButtonIcon
              icon="add"
              accessibilityLabel={t('gateway.detail.bindDevice')}
              onPress={onBind}
            />
          ) : (
            <Box className="size-10" />
          )}
        </Box>
      }
    />
  );
}
