const FRAMES_PER_SECOND = 30

// Runs in a worker: the timers of a hidden page come once a second.
setInterval(() => postMessage(null), 1000 / FRAMES_PER_SECOND)
