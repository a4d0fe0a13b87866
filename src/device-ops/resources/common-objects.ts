import type { ResourceObject } from './resource-table';
import {
  allocResult,
  at,
  bits,
  command,
  countedText,
  fields,
  fullVersion,
  group,
  hex,
  items,
  range,
  readWriteRecord,
  readWriteSetting,
  reported,
  reportedCount,
  reportedRecord,
  requestedCount,
  sentRecord,
  shortVersion,
  step,
  text,
  uint8,
  uint16,
  uint32,
} from './table-notation';

const BYTE = range(0, 255);

const sizedPassword = (countKey: string) =>
  fields(requestedCount('len', countKey, BYTE), countedText('password', countKey));

const sizedText = (id: string, valueId: string, min: number) =>
  fields(reportedCount('length', `${id}_length`, range(min, 16)), countedText(valueId, `${id}_length`));

/** Stores a value that identifies the device. It determines the device's resource table from then on. */
const captured = (key: string, updatedKey: string) => [
  step('set', 'context', key),
  step('set', 'context', updatedKey, true),
];

function withSteps<T extends ResourceObject>(object: T, steps: T['processors']): T {
  return { ...object, processors: [...object.processors, ...steps] };
}

/** Objects of all devices: request checks, identity, versions and the writable part of the BLE settings. */
export const buildCommonObjects = (): readonly ResourceObject[] => [
  sentRecord('service', 255, 'request_check_sequence_number', fields(uint8('sequence_number', BYTE))),
  reportedRecord('event', 255, 'check_sequence_number_reply', fields(uint8('sequence_number', BYTE))),
  sentRecord('service', 254, 'request_check_order', fields(uint8('order', BYTE))),
  reportedRecord('event', 254, 'check_order_reply', fields(uint8('order', BYTE))),
  sentRecord('service', 251, 'request_check_password', fields(text('password', 6))),
  reportedRecord('event', 251, 'check_password_reply', fields(uint8('result'))),
  sentRecord('service', 250, 'request_change_password', fields(text('new_password', 6))),
  reportedRecord('event', 250, 'change_password_reply', fields(uint8('result'))),
  sentRecord('service', 253, 'request_check_password_new', sizedPassword('request_check_password_new_len')),
  reportedRecord('event', 253, 'check_password_reply_new', {
    detachedCmdDest: { subProperty: 'result' },
    detachedSubObjs: [
      { id: 'result', valueType: 'uint8', processors: [] },
      at(0, group('success', 'struct', [allocResult])),
      at(1, group('timeout', 'struct', [allocResult], fields(uint32('value')))),
    ],
  }),
  sentRecord('service', 252, 'request_change_password_new', sizedPassword('request_change_password_new_len')),
  reportedRecord('event', 252, 'change_password_reply_new', fields(uint8('result'))),
  sentRecord(
    'service',
    239,
    'request_command_queries',
    fields(
      bits('query_information', '4~8@0~1'),
      requestedCount('length', 'request_command_queries_length', range(1, 15), '0~4@0~1'),
      group(
        'object_command',
        'array',
        [step('set', 'context', '[aLen]', '$context.request_command_queries_length')],
        { afterProcessors: [step('del', 'context', '[aLen]')], ...fields(uint8('_item')) },
      ),
    ),
  ),
  reported('service', 239, {
    id: 'command_queries_reply',
    valueType: 'struct',
    processors: [step('alloc', 'context', 'ans')],
    subObjs: [
      {
        id: 'length',
        valueType: 'uint8',
        processors: [step('read', '0~4'), step('set', 'context', 'ans.length')],
      },
      { id: 'ans', valueType: 'uint8', processors: [step('read', '4~8'), step('set', 'context', 'ans.res')] },
      {
        id: 'cmd',
        valueType: 'bin',
        processors: [
          step('alloc', 'result', 'ans', 'array'),
          step('reflect'),
          step('set', 'context', 'ans.id'),
          step('push', 'result', 'ans', '$context.ans'),
          step('del', 'context', 'ans'),
        ],
      },
    ],
  }),
  command(238, 'request_query_all_configurations'),
  reportedRecord('event', 238, 'all_configurations_request_by_device'),
  withSteps(
    reported('property', 223, shortVersion('tsl_version')),
    captured('[currentTslVer]', '[TslVerUpdated]'),
  ),
  reported('property', 222, uint8('product_info_version', range(1, 255))),
  reportedRecord('property', 221, 'product_model', sizedText('product_model', 'value', 6)),
  reportedRecord('property', 220, 'oem_product_model', sizedText('oem_product_model', 'value', 6)),
  withSteps(reported('property', 219, hex('product_sn', 8)), captured('[currentSN]', '[SNUpdated]')),
  reported('property', 218, hex('device_eui', 8)),
  reportedRecord(
    'property',
    217,
    'version',
    fields(shortVersion('hardware_version'), fullVersion('firmware_version')),
  ),
  reportedRecord('property', 216, 'screen_info', sizedText('screen_info', 'data', 0)),
  reported('property', 211, uint8('device_info_version', range(1, 255))),
  ...readWriteSetting(210, uint8('device_status', range(0, 1))),
  reported('property', 209, text('oem_id', 4, { attributes: { ...range(0, 1), format: 'ascii' } })),
  ...readWriteRecord(
    208,
    'log_level',
    fields(
      bits('debug', '0~1@0~1'),
      bits('info', '1~2@0~1'),
      bits('warn', '2~3@0~1'),
      bits('error', '3~4@0~1'),
      bits('reserved', '4~8@0~1'),
    ),
  ),
  command(196, 'lorawan_reload'),
  sentRecord(
    'property',
    191,
    'ble_settings',
    items(
      at(1, text('name', 16)),
      at(34, uint16('timeout', range(1, 65535, 's'))),
      at(53, uint8('pair_mode', range(0, 1))),
      at(54, uint16('adv_interval', range(20, 10240, 'ms'))),
    ),
  ),
];
