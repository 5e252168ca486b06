global using System.Threading;
global using Gloamcraft.Platform;
