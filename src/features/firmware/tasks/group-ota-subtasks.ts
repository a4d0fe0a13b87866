import { getOtaSubtaskPresentation } from '@/domain/ota/ota-subtask-presentation';
import type { OtaSubtask } from '@/domain/ota/ota-task';
import type { OtaTaskState } from '@/domain/ota/ota-task-state';

export interface OtaSubtaskSet {
  state: OtaTaskState;
  subtasks: OtaSubtask[];
}

const ORDER: Partial<Record<OtaTaskState['key'], number>> = { success: 0, failed: 1 };

/** Groups subtasks by state: first successful, then failed, then all others in order of appearance. */
export function groupOtaSubtasks(subtasks: readonly OtaSubtask[]): OtaSubtaskSet[] {
  const sets = new Map<string, OtaSubtaskSet>();
  for (const subtask of subtasks) {
    const { state } = getOtaSubtaskPresentation(subtask);
    const id = `${state.key} ${state.rawValue}`;
    const set = sets.get(id) ?? { state, subtasks: [] };
    set.subtasks.push(subtask);
    sets.set(id, set);
  }
  const placeOf = ({ state }: OtaSubtaskSet) => ORDER[state.key] ?? 2;
  return [...sets.values()].sort((a, b) => placeOf(a) - placeOf(b));
}
