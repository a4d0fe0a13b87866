import { type Href, useRouter } from 'expo-router';
import type { EventDetailTemplate } from '@/domain/events/event-detail';
import { getEventAffectedObjectPresentationType } from '@/domain/events/event-presentation';
import type { EventResource } from '@/domain/events/event-resource';
import { hasText } from '@/domain/format/has-text';
import { useTranslation } from '@/i18n/use-translation';
import { HapticPressable } from '@/ui/feedback/haptic-pressable';
import { MyIcon } from '@/ui/icons/my-icon';
import { Box } from '@/ui/kit/box';
import { Text } from '@/ui/kit/text';
import { List } from '@/ui/list/list';

interface EventAffectedObjectProps {
  event: EventResource;
  action: EventDetailTemplate['action'];
}

function resolvePage({ event, action }: EventAffectedObjectProps): Href | undefined {
  const { device_id: id } = event;
  if (!id) return undefined;
  if (action === 'viewGateway') return { pathname: '/gateways/[gatewayId]', params: { gatewayId: id } };
  if (action === 'viewDevice') return { pathname: '/devices/[deviceId]', params: { deviceId: id } };
  return undefined;
}

export function EventAffectedObject(props: EventAffectedObjectProps) {
  const { t } = useTranslation();
  const router = useRouter();
  const { name, sn } = props.event;
  const page = resolvePage(props);
  if (!page && !hasText(name) && !hasText(sn)) return null;

  const content = (
    <>
      <MyIcon name={getEventAffectedObjectPresentationType(props.event) ?? 'info'} size="xl" />
      <Box className="flex-1 gap-0.5">
        <Text numberOfLines={1}>{name ?? '-'}</Text>
        <Text numberOfLines={1} className="text-sm text-typography-secondary tabular-nums">
          {sn ?? '-'}
        </Text>
      </Box>
    </>
  );
  const className = 'min-h-[68px] flex-row items-center gap-3 px-[15px] py-3';
  return (
    <List title={t('event.detail.affected')} className="pl-0">
      {page ? (
        <HapticPressable
          className={`${className} active:bg-base-hover`}
          onPress={() => router.navigate(page)}
        >
          {content}
          <MyIcon name="chevron-right" size="xl" action="auxiliary" />
        </HapticPressable>
      ) : (
        <Box className={className}>{content}</Box>
      )}
    </List>
  );
}
