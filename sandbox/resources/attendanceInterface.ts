/*
 * Decides which attendance layout a person gets from two records: the company's policy and the
 * person's own preferences. Both are held per company, and the personal answer is always put
 * together by the same function, whether after a read or a save. Each record carries a revision
 * that a save must repeat, so a save based on outdated data is refused.
 */
import {
  type AttendanceInterfaceState,
  type AttendancePolicy,
  type AttendancePreferences,
  defaultAttendanceInterfaceState,
} from "../../src/attendance/interface/attendanceInterface";
import { refuse } from "../refusal";
import type { Resource } from "../server";
import { administrator, type Session, signedIn } from "../session";
import { companyState } from "../world/company";

interface Held {
  policy: AttendancePolicy;
  preferences: Map<number, AttendancePreferences>;
}

const held = companyState<Held>(() => ({
  policy: { ...defaultAttendanceInterfaceState.policy, revision: 1 },
  preferences: new Map(),
}));

function stateOf({ company, user }: Session): AttendanceInterfaceState {
  const { policy, preferences } = held(company);
  // These defaults aren't stored. Someone who has never saved reads revision 1, must send 1, and
  // then has 2.
  const own = preferences.get(user.id) ?? { ...defaultAttendanceInterfaceState.preferences, revision: 1 };
  // Administrators keep their choice, or nobody could reach the policy again.
  const canChangeLayout = policy.allowUserOverride || user.profile === "admin";
  // Without the right to change, a person's saved layout is ignored but not erased, so it applies
  // again once the policy allows it. An empty choice falls back to the policy.
  return {
    preferences: own,
    policy,
    effectiveLayout: (canChangeLayout && own.layout) || policy.defaultLayout,
    canChangeLayout,
  };
}

const attendanceInterface: Resource = (app) => {
  app.get("/api/v1/me/attendance-interface", async (request) => stateOf(signedIn(request)));

  app.put<{ Body: AttendancePreferences }>("/api/v1/me/attendance-interface", async (request) => {
    const session = signedIn(request);
    const { revision } = stateOf(session).preferences;
    // If two tabs both read revision 1, the first save makes it 2 and the second, still sending 1,
    // gets a 409 instead of overwriting.
    if (request.body.revision !== revision) refuse(409, "ERR_REVISION_CONFLICT");
    held(session.company).preferences.set(session.user.id, { ...request.body, revision: revision + 1 });
    return stateOf(session);
  });

  app.get("/api/v1/company/attendance-interface", async (request) => {
    return held(administrator(request).company).policy;
  });

  app.put<{ Body: AttendancePolicy }>("/api/v1/company/attendance-interface", async (request) => {
    const company = held(administrator(request).company);
    if (request.body.revision !== company.policy.revision) refuse(409, "ERR_REVISION_CONFLICT");
    // The new revision is counted from the stored policy and set last, so the client can't choose
    // it.
    company.policy = { ...request.body, revision: company.policy.revision + 1 };
    return company.policy;
  });
};

export default attendanceInterface;
