// The rare for other websites: a button, and behind it the page on which visitors write. A site includes this file
// by a script element that names its widget in `data-token`.
(function () {
  // Only while it runs does the browser say which element loaded this file.
  const scripts = document.getElementsByTagName("script");
  const script = document.currentScript || scripts[scripts.length - 1];
  const token = script && script.getAttribute("data-token");
  if (!token) return;

  const base = new URL(script.src, location.href).origin;
  const side = script.getAttribute("data-position") === "left" ? "left" : "right";
  const color = script.getAttribute("data-color") || "#159be8";
  const startsOpen = script.getAttribute("data-open") === "true";

  const frameId = "tarvix-widget-frame";
  const font = "system-ui, -apple-system, 'Segoe UI', Roboto, sans-serif";
  // Composed here, because the page around may be in any encoding.
  const balloon = String.fromCodePoint(0x1f4ac);
  const cross = String.fromCodePoint(0x2715);

  let unread = 0;
  let audio;

  function create(name, properties, style) {
    const element = Object.assign(document.createElement(name), properties);
    Object.assign(element.style, style);
    return element;
  }

  const frame = create(
    "iframe",
    { id: frameId, title: "Atendimento online", allow: "microphone; autoplay" },
    {
      position: "fixed",
      [side]: "20px",
      bottom: "88px",
      width: "380px",
      height: "600px",
      maxWidth: "calc(100vw - 24px)",
      maxHeight: "calc(100vh - 110px)",
      border: "0",
      borderRadius: "14px",
      boxShadow: "0 12px 40px rgba(15, 27, 45, 0.28)",
      background: "#ffffff",
      colorScheme: "light",
      zIndex: "99999",
      display: "none",
    },
  );
  // The height beside a telephone's own bars. Browsers that don't know this unit keep the one above.
  frame.style.maxHeight = "calc(100dvh - 110px)";
  // The last two let visitors open and save what agents send them.
  frame.setAttribute(
    "sandbox",
    "allow-scripts allow-same-origin allow-forms allow-popups allow-popups-to-escape-sandbox allow-downloads",
  );
  frame.src = `${base}/webchat/${encodeURIComponent(token)}`;

  const button = create(
    "button",
    { id: "tarvix-widget-button", type: "button" },
    {
      position: "fixed",
      [side]: "20px",
      bottom: "20px",
      zIndex: "100000",
      margin: "0",
      padding: "14px 20px",
      border: "0",
      borderRadius: "999px",
      background: color,
      color: "#ffffff",
      font: `600 15px/1.3 ${font}`,
      boxShadow: "0 6px 20px rgba(15, 27, 45, 0.3)",
      cursor: "pointer",
    },
  );
  const label = document.createElement("span");
  const badge = create(
    "span",
    { id: "tarvix-widget-badge" },
    {
      position: "absolute",
      top: "-6px",
      [side === "left" ? "right" : "left"]: "-6px",
      boxSizing: "border-box",
      minWidth: "22px",
      height: "22px",
      padding: "0 6px",
      borderRadius: "999px",
      background: "#ef4444",
      color: "#ffffff",
      font: `700 12px/22px ${font}`,
      textAlign: "center",
      display: "none",
    },
  );
  badge.setAttribute("aria-hidden", "true");
  button.append(label, badge);

  const isOpen = () => frame.style.display !== "none";

  function draw() {
    const open = isOpen();
    const news = !open && unread > 0;
    label.textContent = open ? `${cross} Fechar` : `${balloon} Fale conosco`;
    badge.textContent = !news ? "" : unread > 9 ? "9+" : String(unread);
    badge.style.display = news ? "block" : "none";
    const closedName = news ? `Abrir atendimento, ${unread} mensagem(ns) nova(s)` : "Abrir atendimento";
    button.setAttribute("aria-label", open ? "Fechar atendimento" : closedName);
    button.setAttribute("aria-expanded", String(open));
  }

  // Browsers let a page sound only after somebody has pressed something in it.
  function unlockSound() {
    try {
      const Audio = window.AudioContext || window.webkitAudioContext;
      if (!Audio) return;
      audio = audio || new Audio();
      if (audio.state === "suspended") audio.resume().catch(() => undefined);
    } catch {
      // The rare works without sound.
    }
  }

  function playTone(pitch, start) {
    const tone = audio.createOscillator();
    const volume = audio.createGain();
    tone.type = "sine";
    tone.frequency.value = pitch;
    volume.gain.setValueAtTime(0.0001, start);
    volume.gain.exponentialRampToValueAtTime(0.18, start + 0.02);
    volume.gain.exponentialRampToValueAtTime(0.0001, start + 0.22);
    tone.connect(volume);
    volume.connect(audio.destination);
    tone.start(start);
    tone.stop(start + 0.25);
  }

  function playDing() {
    try {
      if (!audio || audio.state !== "running") return;
      playTone(880, audio.currentTime);
      playTone(1320, audio.currentTime + 0.16);
    } catch {
      // The badge tells the same.
    }
  }

  function toggle() {
    unlockSound();
    frame.style.display = isOpen() ? "none" : "block";
    if (isOpen()) unread = 0;
    draw();
  }

  function onMessage(event) {
    // Whatever else runs in the page may post messages too.
    if (event.origin !== base || event.source !== frame.contentWindow) return;
    const { type, count, sound } = event.data || {};
    if (type === "tarvix:fechar" && isOpen()) toggle();
    if (type !== "tarvix:nova-mensagem") return;
    if (sound !== false) playDing();
    if (isOpen()) return;
    unread += Math.min(99, Math.max(1, Number(count) || 1));
    draw();
  }

  function install() {
    if (document.getElementById(frameId)) return;
    button.addEventListener("click", toggle);
    document.addEventListener("pointerdown", unlockSound, { once: true });
    window.addEventListener("message", onMessage);
    document.body.append(frame, button);
    draw();
    if (startsOpen) toggle();
  }

  if (document.body) install();
  else document.addEventListener("DOMContentLoaded", install);
})();
