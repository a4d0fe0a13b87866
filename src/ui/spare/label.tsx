import type { ComponentProps } from 'react';
import { Text } from '../kit/text';

export const Label = (props: ComponentProps<typeof Text>) => (
  <Text className="mb-1.5 text-typography-secondary" {...props} />
);
