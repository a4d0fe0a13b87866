type SearchLogic = 'and' | 'or';

export interface SearchCondition {
  field: string;
  /** An operator of the server: `eq`, `like`, `in`, `gte`, `lte`, … */
  operator: string;
  /** Depends on the operator: a single value, an array, `[low, high]` or undefined. */
  value?: unknown;
}

export interface SearchSorter {
  field: string;
  order: 'asc' | 'desc';
}

/** Conditions can't be nested. */
export interface SearchFilters {
  logic?: SearchLogic;
  conditions: SearchCondition[];
}

interface SearchCriteria {
  logic?: SearchLogic;
  conditions?: SearchCondition[];
  sort?: SearchSorter[];
}

export interface SearchRequest extends SearchCriteria {
  pagination: { page: number; limit: number };
}

export interface CursorSearchRequest extends SearchCriteria {
  pagination: { cursor: string; limit: number };
}

interface CriteriaInput {
  filters?: SearchFilters | null;
  sorters?: SearchSorter[] | null;
}

export function buildSearchCriteria(
  filters?: SearchFilters | null,
  sorters?: SearchSorter[] | null,
): SearchCriteria {
  const criteria: SearchCriteria = {};
  if (filters?.conditions?.length) {
    criteria.logic = filters.logic ?? 'or';
    criteria.conditions = filters.conditions;
  }
  if (sorters?.length) criteria.sort = sorters;
  return criteria;
}

/** `page` counts from 1. */
export function buildSearchRequest(input: { page: number; limit: number } & CriteriaInput): SearchRequest {
  const { page, limit, filters, sorters } = input;
  return { pagination: { page, limit }, ...buildSearchCriteria(filters, sorters) };
}

/** An empty `cursor` requests the first page. */
export function buildCursorSearchRequest(
  input: { cursor: string; limit: number } & CriteriaInput,
): CursorSearchRequest {
  const { cursor, limit, filters, sorters } = input;
  return { pagination: { cursor, limit }, ...buildSearchCriteria(filters, sorters) };
}
