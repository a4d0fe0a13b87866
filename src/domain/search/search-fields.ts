/** `DEVICE_ENDPOINTS.searchFields` without the leading slash. */
export const DEVICE_SEARCH_FIELDS_ENDPOINT = 'devices/search/fields';

export type SearchEnumValue = string | number | boolean;

/** An entry in the response of the server's search-fields endpoints. */
export interface SearchFieldDefinition {
  field_name: string;
  field_type: string;
  allowed_ops: string[];
  enum_values?: SearchEnumValue[] | null;
  is_searchable: boolean;
  is_sortable: boolean;
}

type SearchFieldType = 'number' | 'enum' | 'boolean' | 'date' | 'tags' | 'text';

export interface SearchFieldMeta {
  field: string;
  type: SearchFieldType;
  multiple: boolean;
  options: SearchEnumValue[];
  operators: string[];
  searchable: boolean;
  sortable: boolean;
}

export interface SearchEnumOption {
  label: string;
  value: SearchEnumValue;
}

const SEARCH_FIELD_TYPES = new Map<unknown, SearchFieldType>([
  ['number', 'number'],
  ['enum', 'enum'],
  ['bool', 'boolean'],
  ['boolean', 'boolean'],
  ['time', 'date'],
  ['datetime', 'date'],
  ['tags', 'tags'],
]);

export function mapSearchFieldType(fieldType: string | null | undefined): SearchFieldType {
  return SEARCH_FIELD_TYPES.get(fieldType) ?? 'text';
}

export function isMultipleSearchField(operators: readonly string[] | null | undefined): boolean {
  return !!operators && (operators.includes('in') || operators.includes('not_in'));
}

export function toSearchFieldMeta(definition: SearchFieldDefinition): SearchFieldMeta {
  const operators = definition.allowed_ops ?? [];
  return {
    field: definition.field_name,
    type: mapSearchFieldType(definition.field_type),
    multiple: isMultipleSearchField(operators),
    options: definition.enum_values ?? [],
    operators,
    searchable: definition.is_searchable,
    sortable: definition.is_sortable,
  };
}

export function getSearchFieldMetaByName(
  definitions: readonly SearchFieldDefinition[],
  name: string,
): SearchFieldMeta | undefined {
  const definition = definitions.find((candidate) => candidate.field_name === name);
  return definition && toSearchFieldMeta(definition);
}

/** Returns an empty array for fields that aren't enums. */
export function getSearchEnumOptions(
  definitions: readonly SearchFieldDefinition[],
  name: string,
): SearchEnumOption[] {
  const meta = getSearchFieldMetaByName(definitions, name);
  if (meta?.type !== 'enum') return [];
  return meta.options.map((value) => ({ label: String(value), value }));
}
