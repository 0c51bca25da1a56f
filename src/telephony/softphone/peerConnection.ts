/** How the sound finds its way. Older exchanges send the statistics of a call apart from it, which not every browser takes. */
export function peerConnectionSettings(servers: RTCIceServer[] | null | undefined): RTCConfiguration {
  const iceServers = servers ?? [];
  // The types know only today's policy.
  const policy = { rtcpMuxPolicy: "negotiate" } as unknown as RTCConfiguration;
  try {
    new RTCPeerConnection(policy).close();
    return { iceServers, ...policy };
  } catch {
    console.warn("Navegador nao permite RTCP-MUX legado para PBX WebRTC antigo");
    return { iceServers };
  }
}
