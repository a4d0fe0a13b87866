import { hasText } from '@/domain/format/has-text';

export const formatGatewayOptionalText = (value: unknown): string => (hasText(value) ? value : '-');
