import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { Box } from '../kit/box';
import { Text } from '../kit/text';

interface FilterSectionProps {
  title: string;
  children?: ReactNode;
  contentStyle?: StyleProp<ViewStyle>;
  testID?: string;
  contentTestID?: string;
}

export const FilterSection = ({
  title,
  children,
  contentStyle,
  testID,
  contentTestID,
}: FilterSectionProps) => (
  <Box role="group" aria-label={title} testID={testID} className="gap-3">
    <Text className="text-base font-medium">{title}</Text>
    <Box testID={contentTestID} className="flex-row flex-wrap gap-3" style={contentStyle}>
      {children}
    </Box>
  </Box>
);
