// Ends this process once its parent is gone, even if that was killed and could not pass on a signal. A handler for
// SIGHUP would also end processes that were started with `nohup`.
const parent = process.ppid

setInterval(() => {
  if (process.ppid !== parent) process.kill(process.pid, 'SIGTERM')
}, 500).unref()
