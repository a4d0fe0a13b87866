import { Box } from '../kit/box';
import { Text } from '../kit/text';
import { Header } from './header';

type FeaturePlaceholderProps = { title: string; description: string };

export const FeaturePlaceholder = ({ title, description }: FeaturePlaceholderProps) => (
  <Box className="flex-1 bg-base-bg">
    <Header title={title} />
    <Text className="px-8 pt-12 text-center text-typography-secondary">{description}</Text>
  </Box>
);
