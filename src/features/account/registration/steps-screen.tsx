import { useRouter } from 'expo-router';
import type { ReactNode } from 'react';
import { useTranslation } from '@/i18n/use-translation';
import Logo from '@/ui/icons/logo';
import { Box } from '@/ui/kit/box';
import { Heading } from '@/ui/kit/heading';
import { HeaderButtonIcon } from '@/ui/widgets/header-button-icon';
import { formErrorBottomOffset, KeyboardAwareScrollView } from '@/ui/widgets/keyboard-aware-scroll-view';
import { useFooterStyle } from '@/ui/widgets/use-footer-style';
import { useHeaderStyle } from '@/ui/widgets/use-header-style';
import { QuestionLink } from '../question-link';

interface StepsScreenProps {
  title: string;
  /** Undefined on the first step. */
  onBack?: () => void;
  /** Space between the focused field and the keyboard. */
  bottomOffset?: number;
  corner?: ReactNode;
  /** Shown before the link to the sign-in page. */
  loginQuestion: string;
  children: ReactNode;
}

/** Layout for the steps of the registration and the password reset. */
export function StepsScreen({
  title,
  onBack,
  bottomOffset = formErrorBottomOffset,
  corner,
  loginQuestion,
  children,
}: StepsScreenProps) {
  const { t } = useTranslation();
  const router = useRouter();
  const { headerTop } = useHeaderStyle();
  const footerStyle = useFooterStyle();
  return (
    <KeyboardAwareScrollView
      className="flex-1 bg-base-bg"
      contentContainerClassName="grow"
      bottomOffset={bottomOffset}
    >
      <Box className="grow gap-3 px-4" style={[{ paddingTop: headerTop + 48 }, footerStyle]}>
        <Box className="items-center">
          <Logo width={100} height={40} />
        </Box>
        <Box className="mt-11 mb-3 flex-row items-center gap-3">
          {onBack && (
            <HeaderButtonIcon
              icon="back-left"
              accessibilityLabel={t('common.buttons.back')}
              onPress={onBack}
            />
          )}
          <Heading size="h1" className="flex-1">
            {title}
          </Heading>
        </Box>
        {children}
        <QuestionLink
          question={loginQuestion}
          label={t('auth.login')}
          onPress={() => router.dismissTo('/(auth)/login')}
        />
      </Box>
      {corner && (
        <Box className="absolute right-4" style={{ top: headerTop + 8 }}>
          {corner}
        </Box>
      )}
    </KeyboardAwareScrollView>
  );
}
