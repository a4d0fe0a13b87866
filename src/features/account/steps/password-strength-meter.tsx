import { PASSWORD_MIN_LENGTH } from '@/domain/validation/input-limits';
import { useTranslation } from '@/i18n/use-translation';
import { FeatherIcon } from '@/ui/icons/feather-icon';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';
import { cn } from '@/ui/kit/tv';
import { usePasswordStrength } from './use-password-strength';

/** Space between the focused field and the keyboard that keeps the meter visible. */
export const passwordStrengthBottomOffset = 200;

interface PasswordStrengthMeterProps {
  password: string;
  /** Class name of the bars that are not filled. */
  defaultStrengthBg?: string;
}

export function PasswordStrengthMeter({
  password,
  defaultStrengthBg = 'bg-gray-300',
}: PasswordStrengthMeterProps) {
  const { t } = useTranslation();
  const { score, label, requirements } = usePasswordStrength(password);
  const { hasValidLength, hasUppercase, hasLowercase, hasNumber, hasSpecial } = requirements;
  const isWeak = score < 2;
  return (
    <Box className="mt-3">
      <Text
        size="sm"
        aria-live="polite"
        className={cn('font-medium', hasValidLength && (isWeak ? 'text-error-600' : 'text-primary-600'))}
      >
        {hasValidLength
          ? label
          : t('auth.password.requirements.lengthRequired', { min: PASSWORD_MIN_LENGTH })}
      </Text>
      <Box className="mt-2 max-w-[280px] flex-row gap-2">
        {[1, 2, 3].map((bar) => {
          const isFilled = hasValidLength && score >= bar;
          const fill = isWeak ? 'bg-error-normal' : 'bg-primary-normal';
          return (
            <Box key={bar} className={cn('h-2 flex-1 rounded-full', isFilled ? fill : defaultStrengthBg)} />
          );
        })}
      </Box>
      <Text size="sm" className="mt-4 text-typography-secondary">
        {t('auth.password.requirements.types')}
      </Text>
      <Box className="mt-2 gap-1">
        <Requirement label={t('auth.password.types.letter')} isMet={hasUppercase || hasLowercase} />
        <Requirement label={t('auth.password.types.number')} isMet={hasNumber} />
        <Requirement label={t('auth.password.types.symbol')} isMet={hasSpecial} />
      </Box>
    </Box>
  );
}

const Requirement = ({ label, isMet }: { label: string; isMet: boolean }) => (
  <Box className="flex-row items-center gap-2">
    <Box className="size-4 items-center justify-center">
      {isMet ? (
        <FeatherIcon name="check" size={16} className="text-primary-normal" />
      ) : (
        <Box className="size-1.5 rounded-full bg-typography-auxiliary" />
      )}
    </Box>
    <Text size="sm" className={cn('flex-1', isMet && 'text-typography-auxiliary line-through')}>
      {label}
    </Text>
  </Box>
);
