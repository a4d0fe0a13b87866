import type { ComponentProps } from 'react';
import { Heading } from '../kit/heading';
import { cn } from '../kit/tv';
import { usePageWidth } from './use-page-width';

interface PageTitleProps extends ComponentProps<typeof Heading> {
  children?: string | number;
  /** How many letters the narrowest phones show in large type beside the buttons of this header. */
  largeLetters?: number;
}

const NARROWEST_PHONE = 320;
/** Points, in large type and in a wide font. */
const LETTER_WIDTH = 15;

const WIDE_LETTERS = /[\u2e80-\uffef]/g;

/** A page's title on its one line. A long one is set smaller before any of it is cut. */
export function PageTitle({ children, largeLetters = 12, className, ...props }: PageTitleProps) {
  const text = String(children ?? '');
  const width = text.length + (text.match(WIDE_LETTERS)?.length ?? 0);
  const room = largeLetters + (usePageWidth() - NARROWEST_PHONE) / LETTER_WIDTH;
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
