import { declareFields, SubProperty, Validate } from './fields/property';
import { PropertyModel } from './fields/property-model';
import { IsEnum } from './fields/validators';

export class MQTTStatusModel extends PropertyModel {
  /** 0 disconnected, 1 connecting, 2 connected. */
  connectStatus?: number;

  isConnected(): boolean {
    return this.connectStatus === 2;
  }

  isConnecting(): boolean {
    return this.connectStatus === 1;
  }

  isDisconnected(): boolean {
    return this.connectStatus === 0;
  }
}

declareFields(MQTTStatusModel, {
  connectStatus: [SubProperty({ tsl: 'connect_status' }), Validate([IsEnum([0, 1, 2])])],
});
