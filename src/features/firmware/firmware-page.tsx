import { useTranslation } from '@/i18n/use-translation';
import { FeaturePlaceholder } from '@/ui/widgets/feature-placeholder';

/** Placeholder. No other page links to it. */
export function FirmwarePage() {
  const { t } = useTranslation();
  return (
    <FeaturePlaceholder
      title={t('app.profile.firmware')}
      description={t('common.featurePlaceholder.description')}
    />
  );
}
