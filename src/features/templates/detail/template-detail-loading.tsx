import { useTranslation } from '@/i18n/use-translation';
import { Box } from '@/ui/kit/box';
import { Skeleton } from '@/ui/kit/skeleton';
import { List } from '@/ui/list/list';
import { ListItem } from '@/ui/list/list-item';
import { ImageErrorPlaceholder } from '@/ui/pictures/image-error-placeholder';
import { Footer } from '@/ui/widgets/footer';
import { Header } from '@/ui/widgets/header';

interface TemplateDetailLoadingProps {
  /** Width / height of the picture, if known. */
  aspectRatio?: number;
  /** Shown in place of the picture when the template could not be loaded. */
  failure?: { message?: string; onRetry?: () => unknown };
}

const ROWS = ['template.form.name', 'template.orientation.title', 'template.resolution.title'] as const;

/** Skeleton of the template page. Also shown when the template could not be loaded. */
export function TemplateDetailLoading({ aspectRatio = 1, failure }: TemplateDetailLoadingProps) {
  const { t } = useTranslation();
  return (
    <Box className="flex-1 bg-base-bg">
      <Header
        title={
          <Box className="mx-2.5 h-6 flex-1 items-center">
            <Skeleton variant="rounded" className="w-40" />
          </Box>
        }
      />
      <Box className="flex-1 gap-4 px-4 pt-4">
        <Box className="rounded-2xl border border-outline-100 bg-background-500 p-[15px]">
          <Box
            testID="preview-outline"
            className="w-full"
            style={{ aspectRatio: aspectRatio < 1 ? 3 / 4 : 4 / 3 }}
          >
            {failure ? <ImageErrorPlaceholder {...failure} /> : <Skeleton className="rounded-xl" />}
          </Box>
        </Box>
        <List>
          {ROWS.map((label, index) => (
            <ListItem key={label} label={t(label)} border={index < ROWS.length - 1}>
              <Skeleton variant="rounded" className="h-5 w-24" />
            </ListItem>
          ))}
        </List>
      </Box>
      <Footer>
        <Skeleton className="h-[52px] flex-1 rounded-xl" />
      </Footer>
    </Box>
  );
}
