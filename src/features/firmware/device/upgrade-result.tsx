import { Box } from '@/ui/kit/box';
import { Heading } from '@/ui/kit/heading';
import { Text } from '@/ui/kit/text';
import { RoundBadge } from './round-badge';

interface UpgradeResultProps {
  status: 'success' | 'error';
  title: string;
  message: string;
}

export const UpgradeResult = ({ status, title, message }: UpgradeResultProps) => (
  <Box className="flex-1 items-center justify-center px-8" aria-live="polite">
    <RoundBadge icon={status === 'success' ? 'check-circle' : 'x-circle'} tone={status} />
    <Box className="mt-5 gap-2">
      <Heading size="h3" className="text-center font-semibold">
        {title}
      </Heading>
      <Text className="text-center text-typography-secondary">{message}</Text>
    </Box>
  </Box>
);
