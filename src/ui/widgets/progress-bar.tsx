import { Box } from '../kit/box';
import { cn } from '../kit/tv';

interface ProgressBarProps {
  percent: number;
  /** Accessible name. Leave it out when the progress is also shown as text. */
  label?: string;
  fillClassName?: string;
}

const describe = (label: string, percent: number) => ({
  accessible: true,
  role: 'progressbar' as const,
  'aria-label': label,
  'aria-valuemin': 0,
  'aria-valuemax': 100,
  'aria-valuenow': Math.round(percent),
});

export const ProgressBar = ({ percent, label, fillClassName = 'bg-primary-600' }: ProgressBarProps) => (
  <Box {...(label && describe(label, percent))} className="h-2 overflow-hidden rounded-full bg-gray-200">
    <Box className={cn('h-2 rounded-full', fillClassName)} style={{ width: `${percent}%` }} />
  </Box>
);
