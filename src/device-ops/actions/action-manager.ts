import { Logger } from '@/core/log/logger';
import type { BleActionApi } from './ble-action-api';

/** An action whose arguments are already bound. */
export interface BoundAction {
  canExecute(): Promise<boolean>;
  prepare?(): Promise<void>;
  execute(): Promise<unknown>;
}

interface Action {
  canExecute(): Promise<boolean>;
  prepare?(...args: unknown[]): Promise<void>;
  execute(...args: never[]): Promise<unknown>;
}

export type ActionClass = new (api: BleActionApi) => Action;

type Method<Host, Args extends unknown[], Result> = (this: Host, ...args: Args) => Promise<Result>;

interface ActionHost {
  actionApi?: BleActionApi;
}

const logger = Logger.extend('ActionManager');

export const ActionManager = {
  actionMap: new Map<string, ActionClass>(),
  logger,

  /** Returns a function that registers a class, replacing any earlier class of the same name. */
  registerAction(name: string): (actionClass: ActionClass) => void {
    return (actionClass) => void ActionManager.actionMap.set(name, actionClass);
  },

  getActionInstance(name: string, api: BleActionApi): Action | undefined {
    const ActionClass = ActionManager.actionMap.get(name);
    return ActionClass && new ActionClass(api);
  },

  getAction(name: string, api: BleActionApi): Action | undefined {
    return ActionManager.getActionInstance(name, api);
  },

  /** Binds the arguments to both `prepare` and `execute`. */
  getActionWithParams(name: string, api: BleActionApi, ...args: unknown[]): BoundAction | undefined {
    const action = ActionManager.getActionInstance(name, api);
    if (!action) return undefined;
    const { prepare, execute } = action;
    return Object.assign(action, {
      prepare: prepare && (() => prepare.apply(action, args)),
      execute: () => execute.apply(action, args as never[]),
    });
  },

  async checkActionCanExecute(action?: Pick<Action, 'canExecute'>): Promise<boolean> {
    try {
      return (await action?.canExecute()) ?? false;
    } catch {
      return false;
    }
  },

  /**
   * Wraps a method, which then only runs when the action is missing or can't be executed. Also works as a decorator,
   * which gets the prototype of the class as `target`, and the method in a property descriptor.
   */
  withAction(name: string, givenApi?: BleActionApi) {
    return <Host extends ActionHost, Args extends unknown[], Result>(
      target: Method<Host, Args, Result>,
      _key?: unknown,
      descriptor?: { value?: Method<Host, Args, Result> },
    ) => {
      const method = descriptor?.value ?? target;
      async function wrapped(this: Host, ...args: Args): Promise<Result> {
        const api = givenApi ?? this.actionApi ?? (this.constructor as ActionHost).actionApi;
        if (!api) {
          logger.debug('api is not defined run original method');
          return method.apply(this, args);
        }
        const action = ActionManager.getActionWithParams(name, api, ...args);
        if (!action || !(await ActionManager.checkActionCanExecute(action))) {
          logger.debug(`${method.name} | action ${name} cannot be executed, run original method`);
          return method.apply(this, args);
        }
        await action.prepare?.();
        logger.debug(`${method.name} | action can be executed, run action ${name}`);
        return (await action.execute()) as Result;
      }
      return (descriptor ? { ...descriptor, value: wrapped } : wrapped) as typeof wrapped;
    };
  },
};
