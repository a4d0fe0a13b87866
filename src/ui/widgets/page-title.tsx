import type { ComponentProps } from 'react';
import { Heading } from '../kit/heading';
import { cn } from '../kit/tv';

interface PageTitleProps extends ComponentProps<typeof Heading> {
  children?: string | number;
  /** How many letters the narrowest phones show in large type beside the buttons of this header. */
  largeLetters?: number;
}

const WIDE_LETTERS = /[\u2e80-\uffef]/g;

/** A page's title on its one line. A long one is set smaller before any of it is cut. */
export function PageTitle({ children, largeLetters = 16, className, ...props }: PageTitleProps) {
  const text = String(children ?? '');
  const width = text.length + (text.match(WIDE_LETTERS)?.length ?? 0);
  return (
    <Heading
      size="h3"
      numberOfLines={1}
      {...props}
      className={cn('font-semibold', width > largeLetters && 'text-h4', className)}
    >
      {children}
    </Heading>
  );
}
