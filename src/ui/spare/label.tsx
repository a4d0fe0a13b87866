import type { ComponentProps } from 'react';
import { Text } from '../kit/text';

/** The caption of a field. */
export const Label = (props: ComponentProps<typeof Text>) => (
  <Text className="mb-1.5 text-typography-secondary" {...props} />
);
