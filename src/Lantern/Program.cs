Console.WriteLine("Lantern");
