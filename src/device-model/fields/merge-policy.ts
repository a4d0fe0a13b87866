import { lookup } from '@/domain/lookup';
import type { MergePolicy } from './metadata-storage';

export interface SourceCandidate {
  source: 'tsl' | 'api';
  value: unknown;
  /** When the source was read. */
  timestamp?: number;
}

type Choice = (candidates: readonly SourceCandidate[]) => SourceCandidate | undefined;

function findLatest(
  candidates: readonly SourceCandidate[],
  replaces: (time: number, chosenTime: number) => boolean,
): SourceCandidate | undefined {
  let chosen: SourceCandidate | undefined;
  for (const candidate of candidates) {
    if (typeof candidate.timestamp !== 'number') continue;
    if (!chosen || replaces(candidate.timestamp, chosen.timestamp as number)) chosen = candidate;
  }
  return chosen;
}

const CHOICES: Readonly<Record<MergePolicy, Choice>> = {
  preferTSL: (candidates) => candidates.find(({ source }) => source === 'tsl'),
  preferAPI: (candidates) => candidates.find(({ source }) => source === 'api'),
  newest: (candidates) => findLatest(candidates, (time, chosenTime) => time > chosenTime),
  lastWriteWins: (candidates) =>
    findLatest(candidates, (time, chosenTime) => time >= chosenTime) ?? candidates.at(-1),
};

/** Falls back to the first candidate when the policy selects none. */
export function applyMergePolicy(candidates: readonly SourceCandidate[], policy: MergePolicy): unknown {
  return (lookup(CHOICES, policy)?.(candidates) ?? candidates[0])?.value;
}
