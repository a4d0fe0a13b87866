import { Logger } from '@/core/log/logger';
import { type MergePolicy, MetadataStorage } from './metadata-storage';
import { declareFields, Property, TypedProperty, TypedSubProperty, Validate } from './property';
import { PropertyModel } from './property-model';
import { Transformer } from './transformer';
import { Validator } from './validator';
import { IsEnum, IsPattern, IsRange, IsRequired, IsString } from './validators';

class Signal extends PropertyModel {
  level?: number;
}
declareFields(Signal, { level: TypedSubProperty()({ tsl: 'lvl' }) });

class Base extends PropertyModel {
  name?: string;
  battery?: number;
  raw?: object;
}
declareFields(Base, {
  name: [Property({ sources: { tsl: 'info.name', api: 'name' } }), Validate([IsString()])],
  battery: Property({ sources: { tsl: 'power.battery', api: 'telemetry.battery' } }),
  raw: TypedProperty()({ sources: { api: 'telemetry' } }),
});

class Derived extends Base {
  signal?: Signal;
  tags?: string[];
}
declareFields(Derived, {
  signal: Property({ sources: { tsl: 'signal', api: 'telemetry' }, propertyModel: Signal }),
  tags: Property({ tsl: 'tags', default: () => ['new'], fromTSL: (tags: string[]) => [...tags, 'read'] }),
  name: [Property({ tsl: 'label', required: true }), Validate([IsPattern(/^[A-Z]/g, 'capital')])],
});

class Plain extends Derived {}

const load = (tsl: object) => Plain.fromTSL(tsl);

it('lists own declarations before inherited ones, but creates the properties of base classes first', () => {
  const storage = MetadataStorage.getInstance();
  const names = storage.getAllPropertyMetadataWithInheritance(Plain).map(({ propertyKey }) => propertyKey);
  expect(names).toEqual(['signal', 'tags', 'name', 'battery', 'raw']);
  expect(Object.keys(new Plain())).toEqual(['name', 'battery', 'raw', 'signal', 'tags']);
  expect(storage.getAllPropertyMetadata(Plain)).toEqual([]);
});

it('rejects symbols as field names', () => {
  expect(() => Property({})(Plain, Symbol('x'))).toThrow('Symbol properties are not supported');
  expect(() => Validate([])(Plain, Symbol('x'))).toThrow('Symbol properties are not supported');
});

it('declares the fields of a class that uses decorators, which get the prototype of the class', () => {
  class Decorated extends PropertyModel {
    level?: number;
  }
  TypedSubProperty()({ tsl: 'lvl' })(Decorated.prototype, 'level');
  Validate([IsRequired()])(Decorated.prototype, 'level');
  expect(Decorated.fromTSL({ lvl: 3 }).level).toBe(3);
  expect(new Decorated().isValid()).toBe(false);
});

it('loads existing values and writes them back to the same paths', () => {
  const tsl = { label: 'Hall', power: { battery: 0 }, signal: { lvl: 3, more: 1 }, tags: [] };
  const model = load(tsl);
  expect(model.toPlain()).toEqual({ name: 'Hall', battery: 0, signal: { level: 3 }, tags: ['read'] });
  expect(model.signal).toBeInstanceOf(Signal);
  expect(model.toTSL()).toEqual({ label: 'Hall', power: { battery: 0 }, signal: { lvl: 3 }, tags: ['read'] });
});

it('creates a new default value for each model, and writes a required field even without a value', () => {
  const [first, second] = [load({ signal: 5, power: null }), load({})];
  expect(first.toPlain()).toEqual({ tags: ['new', 'read'] });
  expect(first.tags).not.toBe(second.tags);
  expect(Object.keys(second.toTSL())).toEqual(['tags', 'label']);
});

it('prefers specific fields to a raw record that is written to the same path', () => {
  const model = Plain.fromPlain({ battery: 50, raw: { battery: 40, snr: 5 }, signal: new Signal() });
  (model.signal as Signal).level = 2;
  expect(Transformer.convertToAPI(model)).toEqual({ telemetry: { level: 2, battery: 50, snr: 5 } });
  expect(Transformer.mergeAPIPathValue({ list: [1] }, 'list', { a: 1 })).toEqual({ a: 1 });
});

it.each<[MergePolicy, number | undefined, number | undefined, number]>([
  ['preferTSL', 100, 100, 1],
  ['preferAPI', 100, 100, 2],
  ['newest', 100, 100, 1],
  ['lastWriteWins', 100, 100, 2],
  ['newest', undefined, 100, 2],
  ['lastWriteWins', undefined, 100, 2],
  ['newest', undefined, undefined, 1],
  ['lastWriteWins', undefined, undefined, 2],
  ['lastWriteWins', 101, 100, 1],
])('merges by %s with the timestamps %s and %s', (mergePolicy, tslTimestamp, apiTimestamp, expected) => {
  class Merged extends PropertyModel {
    value?: number;
  }
  declareFields(Merged, { value: Property({ sources: { tsl: 'a', api: 'b' }, mergePolicy }) });
  const model = new Merged();
  Transformer.loadFromMultiSources(model, { tsl: { a: 1 }, api: { b: 2 } }, { tslTimestamp, apiTimestamp });
  expect(model.value).toBe(expected);
});

it('logs the field whose conversion failed, and uses the other source if there is one', () => {
  class Fragile extends PropertyModel {
    value?: number;
  }
  const failure = new Error('broken');
  const fromTSL = () => {
    throw failure;
  };
  declareFields(Fragile, { value: Property({ sources: { tsl: 'a', api: 'b' }, fromTSL }) });
  const debug = jest.spyOn(Logger.extend('Transformer'), 'debug');
  expect(() => Fragile.fromTSL({ a: 1 })).toThrow(failure);
  expect(debug).toHaveBeenCalledWith('loadFromTSL Error: transforming property "value"', failure);

  const model = new Fragile();
  Transformer.loadFromMultiSources(model, { tsl: { a: 1 }, api: { b: 2 } });
  expect(model.value).toBe(2);
});

it('runs the validators of a class before those of its base', () => {
  const model = Plain.fromPlain({ name: 5 });
  expect(Validator.validate(model)).toEqual([
    { property: 'name', value: 5, constraints: ['capital', '该字段必须是字符串'] },
  ]);
  expect(Plain.fromPlain({}).validate()).toEqual([
    { property: 'name', value: undefined, constraints: ['name 是必需字段'] },
  ]);
  const valid = Plain.fromPlain({ name: 'Hall' });
  // A global pattern keeps its `lastIndex` between calls of `test`.
  expect([valid.isValid(), valid.isValid()]).toEqual([true, true]);
});

it.each([
  [IsRange(1, 10), [1, 10, '5', null, undefined], [0, 11, 'abc', ''], '值必须在 1 到 10 之间'],
  [IsEnum([0, 1, 2]), [0, 2, null], ['1', 3], '值必须是以下之一: 0, 1, 2'],
  [IsPattern(/^a/i), ['Ab', null], ['b', 5], '值必须匹配模式 /^a/i'],
  [IsRequired(), [0, '', false], [null, undefined], '该字段是必需的'],
])('validates values (%#)', ({ validate, message }, good, bad, text) => {
  expect(good.filter((value) => !validate(value, {}))).toEqual([]);
  expect(bad.filter((value) => validate(value, {}))).toEqual([]);
  expect(message).toBe(text);
});

it('clones and compares records by their plain form', () => {
  const record = Signal.fromPlain({ level: 1, extra: 'kept' });
  expect(record.clone().toPlain()).toEqual({ level: 1, extra: 'kept' });
  expect(record.equals(record.clone())).toBe(true);
  expect(record.equals(Base.fromPlain({ level: 1, extra: 'kept' }))).toBe(false);
});
