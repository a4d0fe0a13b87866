import { hasText } from '../format/has-text';
import { lookup } from '../lookup';
import {
  type ByDeviceType,
  EVENT_DETAIL_TEMPLATES,
  type EventDetailTemplateDefinition,
  type EventDetailVariant,
  OTA_AGGREGATE_FAILED_TEMPLATE,
  UNKNOWN_EVENT_TEMPLATE,
} from './event-detail-templates';
import type { EventData, EventResource } from './event-resource';

export interface EventDetailTemplate {
  variant: EventDetailVariant;
  titleKey: string;
  /** Replaces the translated title. Only set for unknown event types. */
  titleText?: string;
  summaryKey: string;
  illustrateKeys: readonly string[];
  action: 'viewDevice' | 'viewGateway' | 'viewOta' | 'none';
}

/** Interpolation values of the event texts. "-" stands for a value that the event doesn't contain. */
export type EventDetailTemplateParams = {
  name: string;
  affectedDeviceCount: number | '-';
  failedCount: number | '-';
  totalCount: number | '-';
  threshold: number | '-';
};

export interface EventDetailSummarySource {
  kind: 'template';
  summaryKey: string;
}

/** Percent. A battery alarm at or below this threshold is shown as critical. */
export const BATTERY_LOW_CRITICAL_THRESHOLD = 10;

/** An event without an upgrade task may have the task id 0. */
export function hasValidEventTaskId(taskId: unknown): taskId is string | number {
  if (typeof taskId === 'number') return Number.isFinite(taskId) && taskId > 0;
  return hasText(taskId) && taskId !== '0';
}

function resolveDetailBucket<Value>(
  values: ByDeviceType<Value> | undefined,
  event: EventResource,
): Value | undefined {
  return event.device_type === 'gateway'
    ? (values?.gateway ?? values?.device)
    : (values?.device ?? values?.gateway);
}

function resolveEventDetailTemplate(
  definition: EventDetailTemplateDefinition,
  event: EventResource,
): EventDetailTemplate {
  const viewsGateway = definition.action === 'viewDevice' && event.device_type === 'gateway';
  return {
    variant: definition.variant,
    titleKey: resolveDetailBucket(definition.titleKeyByDeviceType, event) ?? definition.titleKey,
    summaryKey:
      resolveDetailBucket(definition.summaryKeyByDeviceType, event) ??
      'event.detailTemplates.unknown.summary',
    illustrateKeys: resolveDetailBucket(definition.illustrateKeysByDeviceType, event) ?? [],
    action: viewsGateway ? 'viewGateway' : definition.action,
  };
}

export function selectEventDetailTemplate(event: EventResource): EventDetailTemplate {
  const { event_type: type, message } = event;
  if (type === 'event.firmware.upgrade_failed' && hasValidEventTaskId(event.task_id)) {
    return resolveEventDetailTemplate(OTA_AGGREGATE_FAILED_TEMPLATE, event);
  }
  const definition = lookup(EVENT_DETAIL_TEMPLATES, type);
  if (definition) return resolveEventDetailTemplate(definition, event);
  const text = message?.trim();
  const titleText = text && text !== type ? text : type?.trim();
  return {
    ...resolveEventDetailTemplate(UNKNOWN_EVENT_TEMPLATE, event),
    ...(titleText && { titleText }),
  };
}

export function getEventTypeTitleKey(eventType: string): string {
  return (lookup(EVENT_DETAIL_TEMPLATES, eventType) ?? UNKNOWN_EVENT_TEMPLATE).titleKey;
}

function readNumberDetailValue(event: EventResource, name: keyof EventData): number | undefined {
  const value = event.event_data?.[name];
  return typeof value === 'number' && Number.isFinite(value) && value > 0 ? value : undefined;
}

function getBatteryLowSummaryKey(event: EventResource): string {
  const threshold = readNumberDetailValue(event, 'threshold');
  if (threshold === undefined) return 'event.detailTemplates.batteryLow.device.fallbackSummary';
  return threshold <= BATTERY_LOW_CRITICAL_THRESHOLD
    ? 'event.detailTemplates.batteryLow.device.criticalSummary'
    : 'event.detailTemplates.batteryLow.device.summary';
}

function getOtaAggregateFailedSummaryKey(event: EventResource): string {
  const failed = readNumberDetailValue(event, 'failed_count');
  const total = readNumberDetailValue(event, 'total_count');
  if (failed === undefined || total === undefined || failed > total) {
    return 'event.detailTemplates.otaAggregateFailed.fallbackSummary';
  }
  if (failed !== 1 || total !== 1) return 'event.detailTemplates.otaAggregateFailed.summary';
  return hasText(event.name)
    ? 'event.detailTemplates.otaAggregateFailed.singleSummary'
    : 'event.detailTemplates.otaAggregateFailed.singleCountSummary';
}

const SUMMARY_KEY_RULES: Partial<Record<EventDetailVariant, (event: EventResource) => string>> = {
  batteryLow: getBatteryLowSummaryKey,
  otaAggregateFailed: getOtaAggregateFailedSummaryKey,
};

export function getEventDetailSummarySource(
  event: EventResource,
  template: EventDetailTemplate = selectEventDetailTemplate(event),
): EventDetailSummarySource {
  const rule = SUMMARY_KEY_RULES[template.variant];
  return { kind: 'template', summaryKey: rule?.(event) ?? template.summaryKey };
}

export function buildEventDetailTemplateParams(event: EventResource): EventDetailTemplateParams {
  const count = readNumberDetailValue(event, 'count');
  return {
    name: event.name ?? '-',
    // The count includes the gateway itself.
    affectedDeviceCount: count === undefined ? '-' : count - 1,
    failedCount: readNumberDetailValue(event, 'failed_count') ?? '-',
    totalCount: readNumberDetailValue(event, 'total_count') ?? '-',
    threshold: readNumberDetailValue(event, 'threshold') ?? '-',
  };
}
