/*
 * Lists the devices of a customer and logs them out, one or all. Both removals end in `logOut`,
 * which drops the devices from the list and ends the sessions tied to them.
 */
import { fail } from '../../http';
import type { Call, Routes } from '../../http';
import { isoTime } from '../../model/time';

/** Where the customer is logged in. The session that asks goes on until its own logout. */
export function devices({ get, delete: remove }: Routes): void {
  get('customers/devices', ({ owner }) =>
    (owner.devices ?? []).map(({ id, type, label, last_used }) => ({
      device_cookie: id,
      device_type: type,
      device_label: label,
      last_used: isoTime(last_used),
    })),
  );
  remove('customers/devices', (call) => logOut(call, () => true));
  remove('customers/devices/:id', (call) => {
    if (!call.owner.devices?.some(({ id }) => id === call.params.id)) fail(404, 'There is no such device');
    logOut(call, (id) => id === call.params.id);
  });
}

function logOut({ world, owner, session }: Call, isMeant: (device?: string) => boolean): void {
  owner.devices = owner.devices?.filter(({ id }) => !isMeant(id));
  for (const other of Object.values(world.sessions)) {
    // The asking session is spared even if its device is meant. A session without a device is
    // ended only by the removal of all, as undefined equals no id.
    if (other !== session && other.customer === owner.id && isMeant(other.device)) other.ended = true;
  }
}
