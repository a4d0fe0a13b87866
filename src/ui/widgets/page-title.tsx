import type { ComponentProps } from 'react';
import { Heading } from '../kit/heading';
import { cn } from '../kit/tv';
import { usePageWidth } from './use-page-width';

interface PageTitleProps extends ComponentProps<typeof Heading> {
  children?: string | number;
  /** Number of letters in the large font size that fit between the buttons of the header on the narrowest phones. */
  maxLettersInLargeFont?: number;
}

const NARROWEST_PHONE = 320;
/** In points, for the large font size and a wide font. */
const LETTER_WIDTH = 15;

const WIDE_LETTERS = /[\u2e80-\uffef]/g;

/** Title on a single line. A long title gets a smaller font size before it is truncated. */
export function PageTitle({ children, maxLettersInLargeFont = 12, className, ...props }: PageTitleProps) {
  const text = String(children ?? '');
  const width = text.length + (text.match(WIDE_LETTERS)?.length ?? 0);
  const room = maxLettersInLargeFont + (usePageWidth() - NARROWEST_PHONE) / LETTER_WIDTH;
  return (
    <Heading
      size="h3"
      numberOfLines={1}
      {...props}
      className={cn('font-semibold', width > room && 'text-h4', className)}
    >
      {children}
    </Heading>
  );
}
