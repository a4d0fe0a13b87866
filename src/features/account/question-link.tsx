import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';
import { TextLink } from '@/ui/widgets/text-link';

interface QuestionLinkProps {
  question: string;
  label: string;
  onPress: () => void;
}

export const QuestionLink = ({ question, ...link }: QuestionLinkProps) => (
  <Box className="min-h-10 flex-row flex-wrap content-center items-center justify-center gap-x-1.5">
    <Text size="md" className="text-typography-secondary">
      {question}
    </Text>
    <TextLink {...link} />
  </Box>
);
