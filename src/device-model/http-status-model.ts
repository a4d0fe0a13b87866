import { declareFields, SubProperty, Validate } from './fields/property';
import { PropertyModel } from './fields/property-model';
import { IsEnum } from './fields/validators';

/** State of the HTTP request that activates the device on the server. */
export class HTTPStatusModel extends PropertyModel {
  /** 0 not activated, 1 activating, 2 activated. */
  activateStatus?: number;

  isActivated(): boolean {
    return this.activateStatus === 2;
  }

  isActivating(): boolean {
    return this.activateStatus === 1;
  }

  isInactive(): boolean {
    return this.activateStatus === 0;
  }
}

declareFields(HTTPStatusModel, {
  activateStatus: [SubProperty({ tsl: 'activate_status' }), Validate([IsEnum([0, 1, 2])])],
});
