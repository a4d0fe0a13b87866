import type { ReactElement } from 'react';
import { StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getTemplateListItemId, type TemplateResource } from '@/domain/templates/template-resource';
import { Box } from '@/ui/kit/box';
import { RefreshControl } from '@/ui/list/refresh-control';
import { useAnimatedRows } from '@/ui/list/use-animated-rows';
import type { HighlightSpec } from '@/ui/search/text-highlight';
import { SELECTION_BAR_HEIGHT } from '@/ui/selection/selection-bar';
import { TAB_BAR_CONTENT_BOTTOM_INSET } from '@/ui/tab-bar/tab-bar-layout';
import { useScrollEvent } from '@/ui/tab-bar/use-scroll-event';
import { usePageWidth } from '@/ui/widgets/use-page-width';
import { COLUMN_GAP, CONTENT_PADDING } from '../shared/template-item-size';
import { TemplateListItem } from '../shared/template-list-item';

/**
 * Templates per list row, about as many as a phone shows at once. When a template is removed, each following one that
 * moves to another row is remounted with its picture. With two per row, that would be every second one.
 */
const GROUP_SIZE = 8;

const NUM_COLUMNS = 2;

interface TemplateGridProps {
  templates: readonly TemplateResource[];
  keywords?: readonly HighlightSpec[];
  selectionMode: boolean;
  selectedIds: ReadonlySet<string | number>;
  isRefreshing: boolean;
  onRefresh: () => unknown;
  onPress: (template: TemplateResource, aspectRatio?: number) => void;
  onLongPress: (template: TemplateResource) => void;
  header: ReactElement;
  empty: ReactElement;
}

const cutIntoGroups = (templates: readonly TemplateResource[]) =>
  Array.from({ length: Math.ceil(templates.length / GROUP_SIZE) }, (_, index) =>
    templates.slice(index * GROUP_SIZE, (index + 1) * GROUP_SIZE),
  );

export function TemplateGrid({ templates, selectionMode, selectedIds, ...props }: TemplateGridProps) {
  const { bottom } = useSafeAreaInsets();
  const { animatedScrollHandler } = useScrollEvent();
  const { data, itemLayoutAnimation } = useAnimatedRows(templates, getTemplateListItemId);
  const itemWidth = (usePageWidth() - 2 * CONTENT_PADDING - COLUMN_GAP) / NUM_COLUMNS;
  return (
    <Animated.FlatList
      data={cutIntoGroups(data)}
      keyExtractor={(_, index) => String(index)}
      renderItem={({ item: group }) => (
        <Box className="flex-row flex-wrap" style={styles.group}>
          {group.map((template) => (
            <Animated.View key={getTemplateListItemId(template)} layout={itemLayoutAnimation}>
              <TemplateListItem
                template={template}
                mode={selectionMode ? 'select' : 'normal'}
                selected={selectedIds.has(template.template_id)}
                keywords={props.keywords}
                itemWidth={itemWidth}
                onPress={props.onPress}
                onLongPress={props.onLongPress}
              />
            </Animated.View>
          ))}
        </Box>
      )}
      style={{ flex: 1 }}
      contentContainerStyle={{
        flexGrow: 1,
        paddingHorizontal: CONTENT_PADDING,
        paddingBottom: TAB_BAR_CONTENT_BOTTOM_INSET + bottom + (selectionMode ? SELECTION_BAR_HEIGHT : 0),
      }}
      initialNumToRender={1}
      maxToRenderPerBatch={1}
      keyboardDismissMode="on-drag"
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      onScroll={animatedScrollHandler}
      scrollEventThrottle={16}
      refreshControl={<RefreshControl refreshing={props.isRefreshing} onRefresh={props.onRefresh} />}
      ListHeaderComponent={props.header}
      ListEmptyComponent={props.empty}
    />
  );
}

const styles = StyleSheet.create({
  // The negative margin allows for rounding errors: two fractional widths may add up to more than the page width, and
  // the second card would wrap.
  group: { gap: COLUMN_GAP, marginBottom: COLUMN_GAP, marginRight: -1 },
});
