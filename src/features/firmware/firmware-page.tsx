import { useTranslation } from '@/i18n/use-translation';
import { FeaturePlaceholder } from '@/ui/widgets/feature-placeholder';

/** Not there yet, and linked from nowhere. */
export function FirmwarePage() {
  const { t } = useTranslation();
  return (
    <FeaturePlaceholder
      title={t('app.profile.firmware')}
      description={t('common.featurePlaceholder.description')}
    />
  );
}
